/*
 * Runs saveProfile against a mocked transport, so that the payload is built by the real code. The
 * mocks detail and edit answer the two profile endpoints, and the tests check what reaches edit or
 * how the save ends.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { answerLost, serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { saveProfile } from './saveProfile'

vi.mock('@/shell/http')

/**
 * The hobby's tag_id 3 is what gets sent, not its row id 9.
 */
const profile = {
  id: 7,
  is_show_mobile: '2',
  hobbies: [{ id: 9, tag_id: 3 }],
  user_educations: [{ user_education_id: 7, education_id: 5 }],
  company: { scope: '茶叶', address: '华夏路32号', province: '广东省' },
}
const detail = vi.fn()
const edit = vi.fn()

// Tests replace the answer of detail, so each starts again from the stored profile.
beforeEach(() => {
  detail.mockReset().mockReturnValue({ data: profile })
  edit.mockReset()
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/v2/user/detail': () => detail(), '/v2/user/edit': ({ data }) => edit(data) }),
  )
})

it('sends the changes with all else as it is at the server now', async () => {
  await saveProfile({ name: '新会员', address: '体育西路', province: undefined }, { id: '7' })
  const [sent] = edit.mock.lastCall!
  expect(sent).toMatchObject({
    name: '新会员',
    is_show_mobile: 2,
    tag_ids: [3],
    educations: [{ id: 7, education_id: 5 }],
    scope: '茶叶',
    address: '体育西路',
  })
  // The profile has no user_tag, so the industries are left out; an empty list would replace those
  // at the server.
  expect(sent).not.toHaveProperty('industryTagIds')
  // The undefined province overrides the stored one and is then dropped, so the new address
  // doesn't go out with the old region.
  expect(sent).not.toHaveProperty('province')
})

it.each([
  ['that another member has filled in', { data: profile }, '登录账号已切换，请重新打开'],
  ['over a profile that can not be read', { code: 400, message: '服务器繁忙' }, '服务器繁忙'],
])('saves no form %s', async (_, answer, reason) => {
  detail.mockReturnValue(answer)
  await expect(saveProfile({ name: '周嘉宁' }, { id: 8 })).rejects.toThrow(reason)
  expect(edit).not.toHaveBeenCalled()
})

it('takes a profile for saved that has the changes, though the server has put them in its own way', async () => {
  const user_educations = [{ id: 8, education_id: 2, school_name: '中山大学', type: '1' }]
  // The edit takes effect before its answer is lost: from then on detail returns the row with a
  // new id, a name and a type that the change never had.
  edit.mockImplementation(() => {
    detail.mockReturnValue({ data: { ...profile, user_educations } })
    return answerLost()
  })
  await saveProfile({ educations: [{ education_id: 2 }] }, profile)
})
