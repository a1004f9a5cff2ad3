/*
 * Takes in good news about two partners and publishes it as a post with a drawn poster. The form
 * is read and checked first, then the poster is drawn and stored, and `announce` gets its address
 * together with the ids of the partners. The partners need not be members: their names come from
 * the form as text, and ids are optional.
 */
import { randomUUID } from 'node:crypto'
import { poster, type Partner } from '../pictures/scenes/poster'
import { Refusal } from '../refusal'
import { goodNewsRules } from '../texts/goodNews'
import { htmlOf } from '../texts/html'
import { checkNotBlocked } from '../world/block'
import { announce } from '../world/goodNews'
import type { World } from '../world'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, idsOf, textOf, type Fields } from './fields'

/** Members tell that two of them work together now; what they have told is read like any post. */
export function goodNewsApi(front: Backend): void {
  front.get('/config/telegram/rule', (c) => answer(c, htmlOf(goodNewsRules)))

  front.post('/telegram/add', async (c) => {
    const { world } = c.var
    const author = memberOf(c)
    const body = await bodyOf(c)
    const [one, other] = [partnerIn(body, 'pa'), partnerIn(body, 'pb')]
    const project = textOf(body.desc)
    if (!one.name || !other.name || !project) throw new Refusal('请填写完整的喜报信息')
    // An id that is missing becomes NaN and is dropped, while 0 is an integer and stays: `[0, 12]`
    // comes out unchanged and `[undefined, 12]` as `[12]`.
    const partner_ids = idsOf([body.pa_user_id, body.pb_user_id])
    // Checked before the poster is stored, so a refused form leaves no picture behind.
    for (const id of partner_ids) checkNotBlocked(world, world.members.get(id), author)
    // The awaited `keep` is part of the argument, so the picture is in the storage before the post
    // that points to it exists. If storing fails, nothing is announced.
    announce(world, author, {
      title: `${one.name}与${other.name}达成合作`,
      content: project,
      poster: await keep(world, poster({ partners: [one, other], project })),
      partner_ids,
    })
    return answer(c, null, '提交成功')
  })
}

const partnerIn = (body: Fields, party: 'pa' | 'pb'): Partner => ({
  name: textOf(body[`${party}_name`]),
  company: textOf(body[`${party}_company_name`]),
})

/** The address of the picture in the storage. */
async function keep({ storage, storageOrigin }: World, drawing: string): Promise<string> {
  // A random key gives each poster its own file, even when the same partners announce something
  // twice.
  const key = `files/telegram/${randomUUID()}.svg`
  await storage.put(key, new TextEncoder().encode(drawing), 'image/svg+xml')
  return `${storageOrigin}/${key}`
}
