import { registerMember, type Member } from '../member'
import type { World } from '../world'
import { addCrowd } from './crowd'
import { faceOf } from './members'

/** Lets so many people come through the member: two thirds at first hand, the rest through the first of those. */
export function addChain(world: World, owner: Member, size: number): Member[] {
  const people = addCrowd(world, size)
  const direct = Math.ceil((size * 2) / 3)
  people.forEach((person, index) => {
    person.inviter_id = (index < direct ? owner : people[Math.floor(Math.sqrt(index - direct))]!).id
    person.certification &&= { ...person.certification, cert_user_id: undefined }
  })
  // One whom somebody else invited was vouched for by the member, and is reached twice.
  const last = people.at(-1)
  if (last?.certification) last.certification.cert_user_id = owner.id
  return people
}

/** Somebody with more people than are read at once. They have given no address, and so are on no map. */
export function seedChain(world: World): void {
  const owner = registerMember(world, '13800200100')
  const icon = world.pictureUrl(faceOf('female', 3))
  Object.assign(owner, { handle: 'hanshuqin', name: '韩书琴', gender: 2, icon })
  for (const { company } of addChain(world, owner, 84)) {
    Object.assign(company, { address: '', latitude: '', longitude: '' })
  }
}
