import { faker } from '@faker-js/faker/locale/zh_CN'
import { registerMember, type Member } from '../member'
import { pointOf } from '../place'
import type { World } from '../world'

/** Adds members who work all over the city, in the trades of those who are there already. */
export function addCrowd(world: World, size: number): Member[] {
  const models = world.members.where(({ name, company }) => name !== '' && pointOf(company) !== undefined)
  // Nobody who tries the app thinks of these, and no two crowds share them.
  const firstMobile = 19900000000 + world.members.all().length
  const spread = () => faker.number.float({ min: -0.03, max: 0.03 })
  return Array.from({ length: size }, (_, index) => {
    const { company, icon, certification } = faker.helpers.arrayElement(models)
    return Object.assign(registerMember(world, String(firstMobile + index)), {
      name: faker.person.fullName(),
      icon,
      certification,
      company: { ...company, latitude: 23.129112 + spread(), longitude: 113.264385 + spread() },
    })
  })
}
