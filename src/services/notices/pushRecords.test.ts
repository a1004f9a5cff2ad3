/*
 * Feeds single records through the functions that read pushes, from the three shapes below up to
 * the finished notice, and checks what is kept and what is refused. The table rows vary one shape
 * in one respect, so a failing row points at the rule it breaks. The last test covers the lookup
 * of categories by notice type.
 */
import { describe, expect, it } from 'vitest'
import { noticeCategoryOf, noticeTypesOf } from './categories'
import {
  businessTypeOf,
  chatPushType,
  flattenNoticeParams,
  isNoticeRecord,
  normalizePushRecord,
  toNoticeRecord,
} from './pushRecords'

/**
 * Flat because type holds a business word and no nested record exists. Only in this shape does
 * user_id count as the recipient, and push_scenario and msg_batch_id are required.
 */
const flat = { type: 'comment', push_scenario: 'social', msg_type: 2, msg_batch_id: 'b1', user_id: 7 }
const nested = { msg_type: 2, msg_batch_id: 'b1', params: { type: 'dynamic', id: 5 } }
/**
 * Neither nested nor flat: toNoticeRecord reads it directly, without normalizePushRecord.
 */
const bare = { msg_type: 1, msg_batch_id: 'b1', title: '标题' }

describe('toNoticeRecord', () => {
  it.each([
    ['a flat record', flat, { type: 2, biz_type: 'comment', recipient_user_id: '7' }],
    ['a nested record', nested, { type: 2, params: { type: 'dynamic', id: 5, msg_type: 2 } }],
    ['a bare record', bare, { type: 1, title: '标题', content: '', params: {} }],
    ['a record that is JSON', JSON.stringify(nested), { type: 2, msg_batch_id: 'b1' }],
    ['nested JSON', { ...nested, params: undefined, params_json: '{"content":"你好"}' }, { content: '你好' }],
    ['a type with blanks', { ...bare, msg_type: '8 ' }, { type: 8 }],
    ['equal recipients', { ...nested, recipient_user_id: '12', params: { recipient_user_id: 12 } }, { recipient_user_id: '12' }],
    ['a friend request', { msg_type: 4, msg_batch_id: 3, from: 9 }, { title: '好友申请', from: '9', msg_batch_id: '3' }],
    ['its sender inside', { ...nested, msg_type: 4, params: { from_accid: 'a' } }, { type: 4, from: 'a' }],
    ['another identity', { msg_type: 0, notice_id: ' n ', id: 1 }, { msg_batch_id: 'n' }],
    ['a read one', { ...bare, is_read: '1' }, { isRead: true }],
    ['texts by their order', { ...bare, content: '', body: 'b', ps: 'p' }, { content: 'b' }],
    ['the time of its fields', { ...nested, params: { created_at: 't' } }, { created_at: 't', updated_at: 't' }],
  ])('reads %s', (_, record, notice) => {
    // Only the named fields are compared. Recipients are compared as text, so '12' and 12 agree;
    // in the next table ' 12' does not, because blanks are kept in that comparison.
    expect(toNoticeRecord(record)).toMatchObject(notice)
  })

  it.each([
    ['no record', 'text'],
    ['fields that are no JSON', { ...bare, params: 'text' }],
    ['fields of null', { ...bare, params: null }],
    ['a flat record for nobody', { ...flat, user_id: undefined }],
    ['an unknown scenario', { ...flat, push_scenario: 'marketing' }],
    ['a flat record without identity', { ...flat, msg_batch_id: ' ' }],
    ['recipients that differ', { ...nested, recipient_user_id: '12', params: { recipient_user_id: ' 12' } }],
    ['a recipient that is no id', { ...nested, recipient_user_id: {} }],
    ['a type that is no number', { ...bare, msg_type: '4a' }],
    ['a chat message', { ...nested, msg_type: 5 }],
    ['a flat chat message', { ...flat, push_scenario: 'im', msg_type: 5 }],
    ['a push of the chat', { ...bare, type: chatPushType }],
    ['a friend request from nobody', { msg_type: 4, msg_batch_id: 3 }],
    ['no identity', { msg_type: 1, title: '标题', msg_batch_id: {}, id: 4 }],
  ])('refuses %s', (_, record) => {
    // In the last row msg_batch_id is an object, not null, so the search for an identity ends
    // there and id 4 is never tried.
    expect(toNoticeRecord(record)).toBeNull()
  })
})

it('takes the push of a chat message for a click, not for a notice', () => {
  // Type 5 passes here only as a flat record of scenario 'im'. toNoticeRecord still refuses it,
  // since 5 is not among the accepted types.
  expect(normalizePushRecord({ ...flat, push_scenario: 'im', msg_type: 5 })).toMatchObject({
    params: { msg_type: 5, recipient_user_id: '7' },
  })
  // A bare record has no business fields to put into params.
  expect(normalizePushRecord(bare)).toBeNull()
})

it('finds the business fields inside before those outside', () => {
  // The inner type '3' is only digits, so biz_type replaces it. content_id is absent inside and
  // comes from outside, while the empty data_type stays, because only null and undefined give way.
  const record = { content_id: 1, data_type: 'video', params: { type: '3', biz_type: 'dynamic', data_type: '' } }
  expect(flattenNoticeParams(record)).toMatchObject({ type: 'dynamic', content_id: 1, data_type: '' })
})

it.each([['business'], [' '], ['12 '], [chatPushType], [3], [null]])('takes %j for no business type', (value) => {
  expect(businessTypeOf(value)).toBeUndefined()
})

it('tells notices from summary rows', () => {
  // The mere presence of params is enough here, even when it is null, though toNoticeRecord
  // refuses such a record. Without it, both an identity and a text are needed.
  expect([bare, nested, { params: null }, { notice_id: 1, ps: '' }].map(isNoticeRecord)).toEqual([true, true, true, true])
  expect([{ type: 'system', un_read_num: 2, content: 'c' }, { msg_batch_id: 1 }, null].map(isNoticeRecord)).toEqual([false, false, false])
})

it('knows the category of a notice', () => {
  expect(noticeCategoryOf('7')?.id).toBe('branch')
  expect(noticeTypesOf(3)).toEqual([2, 3, 6])
  // Number() would make 0 of '' and null, and 0 is an accepted notice type; they must still give
  // no types.
  expect([noticeTypesOf(5), noticeTypesOf(''), noticeTypesOf(null)]).toEqual([[], [], []])
})
