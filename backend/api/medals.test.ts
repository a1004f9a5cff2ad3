import { expect, it } from 'vitest'
import { startBackend } from '../testing'
import { day } from '../world/time'

type Row = { name: string; status: number; difference_value: number; userAchievement?: object }

it('gives medals and their prizes for those who were certified on the word of a member', async () => {
  const { as, guest, wait } = startBackend()
  // By then the prizes of the first medals have been handed over.
  wait(100 * day)
  const [owner, applicant] = [await as('abudu'), await as('songyutong')]
  const rows = async (path: string, { get } = guest) => (await get(`/achievement/${path}`)).data.data as Row[]
  const firstThree = async (query = '') =>
    (await rows(`list?page=1&limit=3${query}`)).map((medal) => medal.userAchievement ?? medal.difference_value)
  const isHeld = { created_at: expect.any(String) }

  expect(await firstThree()).toEqual([1, 2, 3])
  expect(await firstThree(`&user_id=${owner.id}`)).toEqual([isHeld, isHeld, 1])
  await applicant.post('/user/prove/apply', { cert_type: 1 })
  await owner.post('/user/prove/for', { user_id: applicant.id })
  expect(await firstThree(`&user_id=${owner.id}`)).toEqual([isHeld, isHeld, isHeld])

  const won = await rows('my/list', owner)
  expect(won.map(({ name }) => name)).toEqual(['铜牌三星', '铜牌二星', '铜牌一星'])
  const prizes = await rows('my/equity', owner)
  expect(prizes.map(({ name, status }) => [name, status])).toEqual([
    ['精品咖啡豆', 0],
    ['高山茶礼罐', 0],
    ['商务保温杯', 1],
  ])
  const { data } = await guest.get(`/circle/user/detail?user_id=${owner.id}`)
  expect(data.user_achievement.achievement).toMatchObject({ name: '铜牌三星' })
})
