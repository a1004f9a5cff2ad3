// @vitest-environment node
import { expect, it } from 'vitest'
import type { Content } from '../world/content'
import { minute } from '../world/time'
import { startBackend } from '../testing'

/**
 * A post without businesses gives undefined here, which is not 0, so it does not match.
 */
const isUnreviewed = ({ businesses }: Content) => businesses?.status === 0

/**
 * Prepares a backend, the owner of a card and a way to report steps on that card. A report
 * resolves to the id of its visit, or to undefined when it was refused.
 */
async function visitedCard() {
  const backend = startBackend()
  const owner = await backend.as('linxiaotong')
  const report = async (step_type: string, more: object = {}, visitor = backend.guest) => {
    // Only a guest has to name a tourist_id, as a member is known by the token. For members this
    // is false, and spreading false adds nothing.
    const guest = visitor === backend.guest && { tourist_id: 'g1' }
    // The extra fields come last so that a test can override the defaults, such as session_id or
    // tourist_id.
    const body = { owner_user_id: owner.id, step_type, session_id: 0, ...guest, ...more }
    return (await visitor.post('/user/card-visit/report', body)).data?.session_id as number | undefined
  }
  return { backend, owner, report }
}

it('tells the owner of a card what each visitor looked at, and how many came', async () => {
  const { backend, owner, report } = await visitedCard()
  const member = await backend.as('abudu')
  const session_id = await report('view_card')
  // Naming the session of the first report makes this the second step of the same visit.
  await report('view_goods_showcase', { session_id })
  await report('view_card', {}, member)

  const { data } = (await owner.get('/user/card-visit/list?page=1&limit=10')).data
  expect(data).toMatchObject([
    { visitor: { is_guest: 1 }, steps: [{ step_type: 'view_card' }, { step_type: 'view_goods_showcase' }] },
    { visitor: { id: member.id, is_guest: 0 }, steps: [{ step_type: 'view_card' }] },
  ])
  // Three reports, but two visitors: the guest's two steps count once.
  expect((await owner.get('/user/card-visit/stats')).data).toMatchObject({ visitor_count: 2 })
  // The visit belongs to the owner of the card, so even a signed-in visitor may not open it.
  expect((await member.get(`/user/card-visit/detail/${session_id}`)).code).toBe(400)
})

it('shows the owner nothing but what stands on the card, whatever a visitor names', async () => {
  const { backend, owner, report } = await visitedCard()
  const { contents, goods } = backend.world
  const [own, others] = [contents.find(({ user_id }) => user_id === owner.id)!, contents.find(isUnreviewed)!]
  // Three copies of one item: the first belongs to the owner, the other two to the author of the
  // unreviewed post.
  const [ownGoods, shownGoods, otherGoods] = [owner.id, others.user_id!, others.user_id!].map((user_id) =>
    goods.add({ ...goods.all()[0]!, user_id }),
  )
  // Linking it from the owner's post puts this item on the owner's card, although it belongs to
  // somebody else.
  own.goods_id = shownGoods!.id
  // In turn: the owner's own post and item; a foreign post with the linked item; a foreign item
  // that no post of the owner links.
  const visits = [
    { content_id: own.id, goods_id: ownGoods!.id },
    { content_id: others.id, goods_id: shownGoods!.id },
    { goods_id: otherGoods!.id },
  ]
  for (const things of visits) await report('open_dynamic', things)

  const [visit] = (await owner.get('/user/card-visit/list')).data.data
  // Looks for the keys rather than their values, because what is not on the card is left out of
  // the step's record.
  const seen = visit.steps.map((step: object) => ['content' in step, 'goods_title' in step])
  expect(seen).toEqual([
    [true, true],
    [false, true],
    [false, false],
  ])
})

it('begins a new visit after a pause, or when the phone asks for one', async () => {
  const { backend, report } = await visitedCard()
  const first = await report('view_card')
  // Without a pause the visit goes on, although the report names session 0.
  expect(await report('view_card')).toBe(first)
  // The wish for a new visit wins over the session that is named beside it.
  const second = await report('view_card', { force_new_session: 1, session_id: first })
  expect(second).not.toBe(first)
  // Long enough for the pause to end both visits, so the next report may continue neither.
  backend.wait(16 * minute)
  expect([first, second]).not.toContain(await report('view_card'))
})

it('takes no reports of nobody, of the owner or of unknown steps', async () => {
  const { owner, report } = await visitedCard()
  // Refused reports carry no session id, which is how undefined shows the refusal in these three
  // cases.
  expect(await report('view_card', { tourist_id: '' })).toBeUndefined()
  expect(await report('view_card', {}, owner)).toBeUndefined()
  expect(await report('steal')).toBeUndefined()
})
