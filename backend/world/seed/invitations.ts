import { faker } from '@faker-js/faker/locale/zh_CN'
import { memberCalled } from '../member'
import { hour, minute, timeText } from '../time'
import type { World } from '../world'

/** More than a page of each, and few enough for the chain of the inviter to come whole. */
const [newcomers, guests] = [12, 23]

/** Lets people come through the first member who have not got far yet; who has, came with the other members. */
export function seedInvitations(world: World): void {
  const inviter_id = memberCalled(world, 'zhoujianing').id
  const unfinished = world.members.where(
    ({ handle, company, inviter_id }) => !handle && !inviter_id && company.company_name !== '' && company.address === '',
  )
  unfinished.slice(0, newcomers).forEach((member, index) => {
    Object.assign(member, { inviter_id, created_at: momentOf(world, index) })
  })
  for (let index = 0; index < guests; index++) {
    world.openedInvitations.set(faker.string.uuid(), { inviter_id, opened_at: momentOf(world, index + 0.4) })
  }
}

/** The further back, the further apart. */
const momentOf = (world: World, step: number) =>
  timeText(world.now() - step * step * 5 * hour - (step + 1) * 37 * minute)
