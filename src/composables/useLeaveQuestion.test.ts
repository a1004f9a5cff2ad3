import { flushPromises } from '@vue/test-utils'
import { ref } from 'vue'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { pressBack, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { useBackPressGuard } from './useBackPressGuard'
import { useLeaveQuestion } from './useLeaveQuestion'

const [isChanged, isSaving] = [ref(false), ref(false)]
let ask: MockInstance<typeof feedback.confirm>

beforeEach(async () => {
  ask = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  const form = {
    setup() {
      useBackPressGuard(() => isSaving.value)
      useLeaveQuestion(isChanged)
      return () => null
    },
  }
  await openPages({ below: () => null, form }, { history: memoryHistory(['/below', '/form']) })
})

it.each([
  ['leaves a form without changes', false, false, 0, 'below'],
  ['asks before changes are lost', true, false, 1, 'form'],
  ['stays without a question while the changes are being saved', true, true, 0, 'form'],
])('%s', async (_, changed, saving, questions, route) => {
  isChanged.value = changed
  isSaving.value = saving
  await pressBack()
  await flushPromises()
  expect(ask).toHaveBeenCalledTimes(questions)
  expect(topPage()?.route).toBe(route)
})

it('asks before a popup closes into which the member has typed', async () => {
  isChanged.value = isSaving.value = false
  const close = vi.fn(() => true)
  topPage()!.on('backPress', close)
  isChanged.value = true
  await pressBack()
  expect([ask.mock.calls.length, close.mock.calls.length]).toEqual([1, 0])
})

it('leaves once the member is certain', async () => {
  isChanged.value = true
  isSaving.value = false
  ask.mockResolvedValue(true)
  await pressBack()
  await vi.waitFor(() => expect(topPage()?.route).toBe('below'))
})
