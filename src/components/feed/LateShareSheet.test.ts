import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
// Read beforehand, as that can take longer than a test.
import './AppContentShareSheet.vue'
import LateShareSheet from './LateShareSheet.vue'

vi.mock('@/services/tracking/autoTrack')

it('opens for each record, also for the one that it was loaded for', async () => {
  vi.stubGlobal('hostServices', { share: { isInstalled: async () => true } })
  const onShare = vi.fn()
  const { vm } = mount(LateShareSheet, { attrs: { onShare } })
  for (const id of [1, 2]) {
    vm.open({ id })
    await vi.dynamicImportSettled()
    await flushPromises()
  }
  expect(onShare.mock.calls).toEqual([[{ id: 1 }], [{ id: 2 }]])
})
