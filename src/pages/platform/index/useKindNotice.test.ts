import { effectScope, nextTick, ref } from 'vue'
import { expect, it, vi } from 'vitest'
import { kinds, type PlatformKind } from './kinds'
import { useKindNotice } from './useKindNotice'

it('tells about each kind once on a phone, for half a minute', async () => {
  vi.useFakeTimers()
  localStorage.clear()
  const kind = ref<PlatformKind>('alliance')
  const scope = effectScope()
  const { notice } = scope.run(() => useKindNotice(kind))!
  expect(notice.value).toBe(kinds.alliance.notice)
  vi.advanceTimersByTime(29_999)
  kind.value = 'business'
  await nextTick()
  vi.advanceTimersByTime(29_999)
  expect(notice.value).toBe(kinds.business.notice)
  vi.advanceTimersByTime(1)
  expect(notice.value).toBe('')
  kind.value = 'alliance'
  await nextTick()
  expect(notice.value).toBe('')
  scope.stop()
  expect(effectScope().run(() => useKindNotice(ref('business')))!.notice.value).toBe('')
  vi.useRealTimers()
})
