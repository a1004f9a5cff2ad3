import { beforeEach, expect, it, vi } from 'vitest'
import { chat, type GroupMember, type ImUserId } from '@/chat'
import { knownGroupMemberAvatars, loadGroupMemberAvatars, pickGroupMemberAvatars } from './groupAvatars'

const asked: { group: string; answer: (count: number) => void; fail: () => void }[] = []

vi.mock('@/chat', () => ({
  chat: {
    state: { currentUser: { _id: 'me' } },
    groups: {
      members: (group: string) =>
        new Promise((resolve, reject) => {
          const answer = (count: number) => resolve(people(count))
          asked.push({ group, answer, fail: () => reject(new Error('lost')) })
        }),
    },
  },
}))

const people = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    user: { _id: `u${index}`, nickname: '', avatar_file: { url: `https://x/${index}.png` } },
  })) as GroupMember[]

beforeEach(() => {
  vi.useFakeTimers()
  // Answers of earlier tests are no longer fresh.
  vi.setSystemTime(Date.now() + 120_000)
  asked.length = 0
})

it('takes each of the first nine people once', () => {
  expect(pickGroupMemberAvatars([...people(5), ...people(12)])).toHaveLength(9)
  expect(pickGroupMemberAvatars(people(1))).toEqual([{ id: 'u0', src: 'https://x/0.png' }])
})

it('asks once a minute who is in a group, unless people came or the question failed', async () => {
  const first = loadGroupMemberAvatars('a', 3)
  expect(loadGroupMemberAvatars('a', 3)).toBe(first)
  asked[0]!.answer(3)
  await first
  vi.advanceTimersByTime(59_000)
  await loadGroupMemberAvatars('a', 3)
  expect(asked).toHaveLength(1)
  void loadGroupMemberAvatars('a', 4)
  expect(asked).toHaveLength(2)
  asked[1]!.answer(4)
  vi.advanceTimersByTime(2_000)
  const later = loadGroupMemberAvatars('a', 3)
  expect(asked).toHaveLength(3)
  asked[2]!.fail()
  await expect(later).rejects.toThrow('lost')
  void loadGroupMemberAvatars('a', 3)
  expect(asked).toHaveLength(4)
  asked[3]!.answer(3)
})

it('asks about three groups at a time', async () => {
  const answers = ['a', 'b', 'c', 'd'].map((group) => loadGroupMemberAvatars(group))
  await vi.advanceTimersByTimeAsync(0)
  expect(asked.map(({ group }) => group)).toEqual(['a', 'b', 'c'])
  asked[1]!.fail()
  await expect(answers[1]).rejects.toThrow()
  expect(asked.map(({ group }) => group)).toEqual(['a', 'b', 'c', 'd'])
  for (const { answer } of asked) answer(1)
  await Promise.allSettled(answers)
})

it('drops an answer for somebody who is no longer signed in', async () => {
  const answer = loadGroupMemberAvatars('secret')
  Object.assign(chat.state, { currentUser: { _id: 'other' as ImUserId } })
  asked[0]!.answer(2)
  await expect(answer).rejects.toThrow('聊天账号已切换')
  Object.assign(chat.state, { currentUser: { _id: 'me' as ImUserId } })
  expect(knownGroupMemberAvatars('secret')).toEqual([])
})
