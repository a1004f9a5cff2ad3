import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { normalizeCardVisit } from '@/services/card/visits'
import { openPages } from '@/shell/pages/testing'
import type { useVisitDetail } from './useVisitDetail'
import VisitDetail from './VisitDetail.vue'

vi.mock('@/services/tracking/autoTrack')

it('takes its videos along when it closes, which would play on', async () => {
  const steps = [{ step_type: 'open_dynamic', title: '打开动态', videos: [{ url: 'https://a.example/harbour.mp4' }] }]
  const isOpen = ref(true)
  const close = () => void (isOpen.value = false)
  const detail = { isOpen, close, visit: ref(normalizeCardVisit({ steps })) } as unknown as ReturnType<typeof useVisitDetail>
  const { wrapper } = await openPages({ card: () => h(VisitDetail, { detail }) })
  await vi.waitFor(() => expect(wrapper.find('video').exists()).toBe(true))
  close()
  await vi.waitFor(() => expect(wrapper.find('video').exists()).toBe(false))
})
