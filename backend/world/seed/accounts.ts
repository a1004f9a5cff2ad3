import type { OfficialAccount } from '../account'
import type { World } from '../world'

const rows: [name: string, type: OfficialAccount['type'], logo: number][] = [
  ['Tavlo活动', 1, 1],
  ['Tavlo学习', 3, 2],
  ['Tavlo商机', 2, 11],
  ['Tavlo部落', 4, 4],
  ['Tavlo人脉', 5, 6],
]

export function seedAccounts(world: World): void {
  for (const [name, type, logo] of rows) {
    world.accounts.add({ name, type, icon: world.pictureUrl(`logos/${logo}`) })
  }
}
