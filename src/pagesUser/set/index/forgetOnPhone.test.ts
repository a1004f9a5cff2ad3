/*
 * Fills the storage with keys that name member 7 and with near misses, forgets the member, and
 * compares what is left. Publish drafts and the last mobile number are checked through their own
 * services.
 */
import { expect, it } from 'vitest'
import { lastMobile, rememberMobile } from '@/services/auth/smsCode'
import { loadPublishDraft, savePublishDraft } from '@/services/publish/drafts'
import { storage } from '@/services/storage'
import { storedKeys } from '@/shell/storage'
import { forgetOnPhone } from './forgetOnPhone'

it('removes what names the member, and nothing of the phone, of guests and of others', async () => {
  // Here 7 or tavlo_7 stands where the owner of a key is named. In `kept` it turns up as part of
  // 77, as the other side of a chat, or behind the owner, as in "v1:12:7:root".
  const theirs = [
    'im:chat-rules:v1:7',
    'im:chat-scene:7:single_a_b',
    'im:draft:tavlo_7:single_a_b',
    'im:unsent:tavlo_7:1',
    'notification:notices:7',
    'relationship:friend-requests-viewed:7',
    'tv:content-comment-draft:v1:7:12:root',
    'tv:open-payments:v1:7',
  ]
  const kept = [
    'im:draft:tavlo_77:single_tavlo_7_tavlo_77',
    'notification:notices:77',
    'teenMode',
    'tv:content-comment-draft:v1:12:7:root',
    'tv:content-comment-draft:v1:guest:7:root',
    'tv:device-id:v1',
  ]
  for (const key of [...theirs, ...kept]) storage.set(key, true)
  for (const member of [7, 12]) await savePublishDraft(member, 'activity', '', { title: '徒步' })
  rememberMobile('13800200001')

  await forgetOnPhone(['7', 'tavlo_7'])
  // Keys that the test didn't write itself are filtered out. The rest is sorted, so `kept` has to
  // be listed in sorted order.
  expect(storedKeys().filter((key) => [...theirs, ...kept].includes(key)).toSorted()).toEqual(kept)
  expect([7, 12].map((member) => loadPublishDraft(member, 'activity', ''))).toEqual([null, { title: '徒步' }])
  expect(lastMobile()).toBe('')
})
