/*
 * Turns the short notation of talks and groups into delivered messages. writeLines works out a
 * time for each line, then joins the sender, the receiver from receiverOf and the type and body
 * from contentOf, and passes the result to deliver, oldest first. Handles, places and goods are
 * looked up in the world while writing, so they have to be seeded before.
 */
import { singleConversationId, type ImUserId } from '@/chat/protocol'
import { tallPhotos } from '../../../pictures/photos'
import { videos } from '../../../videos'
import { newId } from '../../chat/cloud'
import { groupConversationId } from '../../chat/conversations'
import { deliver } from '../../chat/messages'
import { chatIdFor } from '../../chat/people'
import { memberCalled, type Member } from '../../member'
import { hour, minute } from '../../time'
import type { World } from '../../world'
import { placeNamed } from '../places'
import type { Line, Words } from './talk'

export const userCalled = (world: World, handle: string): ImUserId =>
  chatIdFor(memberCalled(world, handle).id)

/**
 * Told apart by whether group_id is there, so the pair must never carry that key.
 */
type Destination = { to: readonly [handle: string, other: string] } | { group_id: string }

/** Writes the lines so that the last one is as old as it should be. Answers with the conversation's id. */
export function writeLines(
  world: World,
  destination: Destination,
  lines: readonly Line[],
  hoursAgo: number,
): string {
  // A message follows the line before it by 1, 3, 5, 2 or 4 minutes, in turn by index, so that
  // times look uneven yet are the same for the same lines.
  const pauses = lines.map((line, index) =>
    typeof line === 'number' ? line * hour : (1 + ((index * 7) % 5)) * minute,
  )
  // Goes back by all pauses, which the loop then adds again one by one. Take a text, 20 and a text
  // with hoursAgo 7: the pauses are 1 minute, 20 hours and 5 minutes, the start is 27 h 6 min ago,
  // the first text 27 h 5 min and the last exactly 7 h.
  let time = world.now() - hoursAgo * hour - pauses.reduce((sum, pause) => sum + pause, 0)
  let conversation_id = ''
  lines.forEach((line, index) => {
    // Must come before the return below, or a pause in hours would have no effect.
    time += pauses[index]!
    if (typeof line === 'number') return
    const [handle, words] = line
    const writer = memberCalled(world, handle)
    const sent = {
      client_id: newId(world, 'seed'),
      from_uid: chatIdFor(writer.id),
      ...receiverOf(world, destination, handle),
      ...contentOf(world, writer, words),
      client_create_time: time,
    }
    conversation_id = deliver(world, sent, { create_time: time }).conversation_id
  })
  // Still empty if no line was a message.
  return conversation_id
}

function receiverOf(world: World, destination: Destination, writer: string) {
  if ('group_id' in destination) {
    return { ...destination, conversation_id: groupConversationId(destination.group_id) }
  }
  // Whoever is not the first of the pair writes to the first, so a handle from outside would land
  // in a different conversation.
  const [one, other] = destination.to
  const to_uid = userCalled(world, writer === one ? other : one)
  return { to_uid, conversation_id: singleConversationId(userCalled(world, writer), to_uid) }
}

/**
 * Goes by the one key that each kind of Words has. After the checks only goods and card are left,
 * which the last line tells apart.
 */
function contentOf(world: World, writer: Member, words: Words): { type: string; body: unknown } {
  if (typeof words === 'string') return { type: 'text', body: words }
  if ('picture' in words) {
    const { picture } = words
    const [kind = ''] = picture.split('/')
    // Not measured but taken from the kind, the part before the slash: "factory/1" is upright only
    // if tallPhotos has "factory".
    const [width, height] = kind in tallPhotos ? [600, 800] : [800, 600]
    const file = { url: world.pictureUrl(picture), size: 186_240, name: `${kind}.png` }
    return { type: 'image', body: { ...file, width, height } }
  }
  if ('film' in words) {
    const { width, height } = videos[words.film]
    const file = { url: world.videoUrl(words.film), size: 1_482_300, name: `${words.film}.mp4` }
    return { type: 'video', body: { ...file, width, height } }
  }
  if ('sound' in words) {
    const { sound } = words
    // There are no sound files of their own: the film's address serves, with its length as the
    // time.
    return { type: 'sound', body: { url: world.videoUrl(sound), time: videos[sound].duration } }
  }
  if ('place' in words) {
    const { name, region, address, latitude, longitude } = placeNamed(words.place)
    const place = { name, address: region.replace(' ', '') + address, latitude, longitude }
    return { type: 'location', body: { version: 1, ...place } }
  }
  return 'goods' in words ? goodsCard(world, words.goods) : businessCard(writer)
}

function goodsCard(world: World, title: string) {
  const goods = world.goods.find((one) => one.title === title)
  // Stops the seeding at a title that matches nothing, rather than sending a card that leads
  // nowhere.
  if (!goods) throw new Error(`There are no goods "${title}"`)
  const { id, desc: description, price, cover: image } = goods
  const path = `/pagesGoods/goodsDetail?id=${id}`
  return {
    type: 'goods-card',
    body: { version: 1, goodsId: String(id), title, description, price, image, path },
  }
}

/**
 * Copies name, picture and job into the message, so the card keeps what they were when it was
 * written.
 */
function businessCard({ id, name, icon, company }: Member) {
  const { company_name, job_name } = company
  return {
    type: 'business-card',
    body: { version: 1, userId: String(id), name, avatar: icon, company: company_name, position: job_name },
  }
}
