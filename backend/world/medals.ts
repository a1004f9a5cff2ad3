import { materials } from '../pictures/scenes/medals'
import { earn, rewards } from './earning'
import type { Member } from './member'
import { day, timeText } from './time'
import type { World } from './world'

interface Prize {
  name: string
  picture: `products/${number}`
}

/** An honour for vouching for others. */
export interface Medal {
  id: number
  name: string
  /** How many have to be certified on the member's word. */
  people: number
  prizes: Prize[]
  picture: `medals/${number}`
  wall: `medalWalls/${number}`
  /** Of what is written on that wall. */
  color: string
}

const starNames = ['一星', '二星', '三星']

const prizes = {
  cup: { name: '商务保温杯', picture: 'products/6' },
  coffee: { name: '精品咖啡豆', picture: 'products/17' },
  tea: { name: '高山茶礼罐', picture: 'products/1' },
  cake: { name: '陈年普洱茶饼', picture: 'products/16' },
  box: { name: '节日定制礼盒', picture: 'products/7' },
  lamp: { name: '护眼台灯', picture: 'products/2' },
  headphones: { name: '降噪耳机', picture: 'products/5' },
  suitcase: { name: '商务旅行箱', picture: 'products/19' },
  bag: { name: '真皮手提包', picture: 'products/8' },
  watch: { name: '纪念款腕表', picture: 'products/9' },
} satisfies Record<string, Prize>

const { cup, coffee, tea, cake, box, lamp, headphones, suitcase, bag, watch } = prizes
/** How many people each medal takes, and what comes with it. */
const ladder: [people: number, ...prizes: Prize[]][] = [
  [1],
  [2, cup],
  [3, coffee, tea],
  [5, box],
  [8, cake],
  [12, lamp, tea, coffee],
  [20, lamp],
  [30, headphones],
  [40, headphones, box],
  [60, suitcase],
  [80, suitcase, cup],
  [100, suitcase, cake],
  [150, bag],
  [200, bag, box],
  [300, bag, headphones],
  [500, watch],
  [800, watch, suitcase],
  [1000, watch, bag, suitcase],
]

/** The first to be won stands first. */
export const medals: Medal[] = ladder.map(([people, ...prizes], index) => {
  const rank = Math.floor(index / starNames.length)
  const [material, { light }] = Object.entries(materials)[rank]!
  return {
    id: index + 1,
    name: material + starNames[index % starNames.length],
    people,
    prizes,
    picture: `medals/${index + 1}`,
    wall: `medalWalls/${rank + 1}`,
    color: light,
  }
})

interface WonMedal extends Medal {
  won_at: string
}

/** When members were certified on the member's word, the first one first. */
const successes = (world: World, { id }: Member): string[] =>
  world.earnings
    .where(({ member_id, reason }) => member_id === id && reason === rewards.vouching.reason)
    .map(({ created_at }) => created_at)
    .sort()

export const missingFor = (world: World, member: Member | undefined, medal: Medal): number =>
  Math.max(0, medal.people - (member ? successes(world, member).length : 0))

/** The first to be won stands first. */
export function medalsOf(world: World, member: Member): WonMedal[] {
  const dates = successes(world, member)
  return medals.flatMap((medal) => {
    const won_at = dates[medal.people - 1]
    return won_at ? [{ ...medal, won_at }] : []
  })
}

/** Prizes are handed over in the months after a medal is won. */
const handingOver = 90 * day

/** Those that wait to be handed over come first. */
export function prizesOf(world: World, member: Member): (Prize & { isHandedOver: boolean })[] {
  const since = timeText(world.now() - handingOver)
  return medalsOf(world, member)
    .toReversed()
    .flatMap((medal) => medal.prizes.map((prize) => ({ ...prize, isHandedOver: medal.won_at < since })))
}

/** Rewards a member on whose word somebody was certified. The best medal stands on the member's picture. */
export function rewardVouching(world: World, member: Member, created_at = timeText(world.now())): void {
  earn(world, member, rewards.vouching, created_at)
  const best = medalsOf(world, member).at(-1)
  if (best) member.medal = { name: best.name, icon: world.pictureUrl(best.picture) }
}
