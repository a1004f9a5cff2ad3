import type { Organization } from '../organization'
import type { World } from '../world'
import { placeNamed } from './places'

const rows: [kind: Organization['kind'], title: string, place: string, picture: number][] = [
  ['branch', '越秀分会', '嘉业大厦', 1],
  ['branch', '南沙分会', '南沙自贸区大厦', 7],
  ['branch', '天河分会', '珠江新城国际大厦', 3],
  ['branch', '佛山分会', '季华陶瓷大厦', 12],
  ['commerce', '广府餐饮商会', '沿江中路商会大厦', 9],
  ['commerce', '岭南茶业协会', '芳村茶叶市场', 8],
  ['commerce', '智能制造商会', '开源大道智造园', 4],
]

export function seedOrganizations(world: World): void {
  for (const [kind, title, placeName, picture] of rows) {
    const { region, address } = placeNamed(placeName)
    const [city = '', area = ''] = region.split(' ')
    world.organizations.add({
      kind,
      title,
      background_icon: world.pictureUrl(`covers/${picture}`),
      president: [{ job: '会长' }],
      city,
      area,
      address,
    })
  }
}
