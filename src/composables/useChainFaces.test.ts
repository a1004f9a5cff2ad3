import { flushPromises } from '@vue/test-utils'
import { effectScope, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { fetchLinkPreviewUsers } from '@/services/chain/api'
import type { Id } from '@/services/values/fields'
import { store } from '@/store'
import { useChainFaces } from './useChainFaces'

vi.mock('@/services/chain/api', { spy: true })

it('shows those whom the newest member knows, as the newest viewer sees them', async () => {
  const read = vi.mocked(fetchLinkPreviewUsers)
  const answerWith = (name: string) => read.mockResolvedValueOnce([{ icon: `https://a.example/${name}.png` }])
  const member = ref<Id>('')
  const scope = effectScope()
  const faces = scope.run(() => useChainFaces(() => member.value, 3))!
  expect(read).not.toHaveBeenCalled()

  let answerLate = () => {}
  read.mockImplementationOnce(() => new Promise((resolve) => (answerLate = () => resolve([{}, {}]))))
  member.value = 3
  await flushPromises()
  answerWith('guest')
  member.value = 4
  await flushPromises()
  answerLate()
  await flushPromises()
  expect(faces.value).toEqual([expect.stringContaining('guest.png')])

  answerWith('member')
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  await flushPromises()
  expect(faces.value).toEqual([expect.stringContaining('member.png')])
  expect(read.mock.calls).toEqual([[3, 3], [4, 3], [4, 3]])
  scope.stop()
})
