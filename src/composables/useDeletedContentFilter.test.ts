import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { emit } from '@/shell/events'
import { useDeletedContentFilter } from './useDeletedContentFilter'

it('takes a deleted post out of the lists and out of later answers, until its page is gone', () => {
  const rows = [{ id: '5' }, { id: 6 }, { id: 5, kind: 'video-group' }]
  const onDeleted = vi.fn()
  const scope = effectScope()
  const { filterResult } = scope.run(() => useDeletedContentFilter(() => [rows], onDeleted))!
  emit('content.deleted', { id: 5 })
  emit('activity.delete', { detail: { id: 7 } })
  emit('content.deleted', '')
  expect(rows).toEqual([{ id: 6 }, { id: 5, kind: 'video-group' }])
  expect(onDeleted.mock.calls).toEqual([['5'], ['7']])

  const answered = [{ id: 5 }, { id: 6 }, { id: '7' }]
  expect(filterResult({ data: answered })).toEqual({ data: [{ id: 6 }] })
  expect(filterResult({ code: 200, data: { total: 3, data: answered } })).toEqual({
    code: 200,
    data: { total: 3, data: [{ id: 6 }] },
  })
  expect(filterResult({ data: null })).toEqual({ data: null })

  scope.stop()
  emit('content.deleted', 6)
  expect(rows).toHaveLength(2)
})
