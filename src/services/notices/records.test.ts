/*
 * Checks how differently named lists and fields end as the same message rows, and what fills the
 * gaps.
 */
import { expect, it } from 'vitest'
import { toSystemMessageRows } from './records'

it('reads the rows under any of their names', () => {
  // The empty un_read_num is passed over for unread, and the missing id is built from type and
  // updated_at.
  const row = { type: 'activity', updated_at: '2024-01-01 10:00:00', un_read_num: '', unread: '3' }
  expect(toSystemMessageRows({ data: null, list: [row] })).toEqual([
    {
      id: 'activity-2024-01-01 10:00:00',
      type: 'activity',
      name: '系统消息',
      preview: '',
      createdAt: '2024-01-01 10:00:00',
      unread: 3,
      avatar: '',
    },
  ])
  expect(toSystemMessageRows({ messages: [null, { msg_id: 4, ps: '你好' }] })).toMatchObject([
    { id: 4, type: 'system', preview: '你好', unread: 0 },
  ])
  // An empty object still counts as data, so list is not consulted.
  expect(toSystemMessageRows({ data: {}, list: [row] })).toEqual([])
  expect(toSystemMessageRows(undefined)).toEqual([])
})
