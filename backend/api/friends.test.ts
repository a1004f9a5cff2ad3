// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { letterOf } from '../world/letter'
import { startBackend } from '../testing'

/**
 * One letter of the friend list with the friends filed under it, reduced to the field that the
 * tests read.
 */
interface Group {
  letter: string
  data: { friend_user_id: number }[]
}


// Covers asking for, agreeing to and ending a friendship, and the letters that names are filed
// under. In the calls, type 2 asks and type 3 agrees.
describe('friends', () => {
  it('are made by a request that the other agrees to, and unmade by either', async () => {
    const backend = startBackend()
    const sender = await backend.as('13800200064')
    const receiver = await backend.as('abudu')
    // Reads the receiver's list, though the sender asks and later deletes, so it proves that a
    // change made by one side reaches the other. It is a function because the list is read anew
    // after each step.
    const isFriend = async () =>
      (await receiver.get('/user/friend/list')).data.some(({ data }: Group) =>
        data.some(({ friend_user_id }) => friend_user_id === sender.id),
      )

    await sender.post('/user/friend/relate/apply', { friend_user_id: receiver.id, type: 2, msg: '你好' })
    const requests = (await receiver.get('/user/friend/relate/apply/list')).data
    // The request waits with status 0, and the message sent as `msg` comes back as `desc`.
    expect(requests.data[0]).toMatchObject({ friend_uid: sender.id, status: 0, desc: '你好' })
    expect(await isFriend()).toBe(false)

    await receiver.post('/user/friend/relate/apply', { friend_user_id: sender.id, type: 3 })
    expect(await isFriend()).toBe(true)

    // The sender ends here what the receiver had agreed to, with the id as text instead of a
    // number.
    await sender.delete('/user/friend/relate/delete', { friend_user_id: String(receiver.id) })
    expect(await isFriend()).toBe(false)
  })

  // Two requests cross, and one of the two is agreed to. Each list holds the request that the
  // other side sent, so both must have reached status 1; settling just the answered one would
  // leave the second waiting between people who are already friends.
  it('have nothing left to answer when both had asked', async () => {
    const backend = startBackend()
    const [one, other] = [await backend.as('13800200064'), await backend.as('abudu')]
    await one.post('/user/friend/relate/apply', { friend_user_id: other.id, type: 2 })
    await other.post('/user/friend/relate/apply', { friend_user_id: one.id, type: 2 })
    await one.post('/user/friend/relate/apply', { friend_user_id: other.id, type: 3 })
    for (const member of [one, other]) {
      const { data } = (await member.get('/user/friend/relate/apply/list')).data
      expect(data[0]).toMatchObject({ status: 1 })
    }
  })

  // Member 2 has to exist in the starting world, or the call would be refused earlier for an
  // unknown member and with another message.
  it('cannot be made by answering a request that nobody sent', async () => {
    const member = await startBackend().as('13800200064')
    const answered = await member.post('/user/friend/relate/apply', { friend_user_id: 2, type: 3 })
    expect(answered.message).toBe('该好友申请不存在或已处理')
  })

  it.each([
    ['阿布都热合曼', 'A'],
    ['曾庆辉', 'Z'],
    ['林晓彤', 'L'],
    ['区健文', 'O'],
    ['amy', 'A'],
    ['', '#'],
    ['123', '#'],
  ])('are filed: %s under %s', (name, letter) => {
    // Two of the surnames are characters with several readings: 曾 is Zeng as a family name, not
    // Ceng, and 区 is Ou, not Qu. Latin names are filed under the capital letter, and names that
    // start with no letter go under `#`.
    expect(letterOf(name)).toBe(letter)
  })
})

// Follows one member from another and checks the result on both sides, in the name search and in
// the feed.
describe('follows', () => {
  it('show on both sides and on the posts of the followed', async () => {
    const backend = startBackend()
    const [fan, star] = [await backend.as('13800200064'), await backend.as('hepeishan')]
    const follow = { concern_id: star.id, type: 1 }
    await fan.post('/circle/concern/operate', { ...follow, operate_type: 'add' })

    const fans = await star.get('/circle/concern/list?data_type=2&user_type=1&limit=100')
    // The star reads their own followers and does not follow back, hence the count of 0 beside the
    // fan.
    expect(fans.data.data[0]).toMatchObject({ concern_id: fan.id, concern_user_relate_count: 0 })
    // The first two words find the one followed member, the third finds nobody, which shows that
    // the search narrows the list at all.
    for (const [name, total] of [['创始人', 1], ['饮和食德', 1], ['养蜂', 0]] as const) {
      const found = await fan.get(`/circle/concern/list?data_type=1&name=${encodeURIComponent(name)}`)
      expect(found.data.total).toBe(total)
    }
    const posts = (await fan.get('/circle/list?is_concern=1')).data.data
    // An empty feed would let the loop below pass without checking anything.
    expect(posts).not.toEqual([])
    for (const post of posts) expect(post).toMatchObject({ user_id: star.id, is_concern: 1 })

    await fan.post('/circle/concern/operate', { ...follow, operate_type: 'cancel' })
    expect((await fan.get('/circle/concern/list?data_type=1')).data.total).toBe(0)
  })
})
