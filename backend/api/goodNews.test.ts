// @vitest-environment node
import { expect, it } from 'vitest'
import { second } from '../world/time'
import { startBackend } from '../testing'

/**
 * Built to test the edges: `<` and `&` in a name must be escaped in the drawing, a company of
 * blanks counts as none, and id 0 stands for a partner who is no member.
 */
const form = {
  pa_name: '周嘉宁',
  pa_company_name: '云岭科技 总经理',
  pb_name: '林<b>&',
  pb_company_name: ' ',
  pa_user_id: 0,
  pb_user_id: 0,
  desc: '越秀门店的灯光',
}

/**
 * `newest` reads as a guest, so what it returns is what everybody can see.
 */
async function start() {
  const backend = startBackend()
  const author = await backend.as('zhoujianing')
  const newest = async () => (await backend.guest.get('/circle/list?data_type=telegram&limit=1')).data.data[0]
  return { backend, author, newest }
}

it('good news is for everybody to read once the platform has looked at it, with its poster', async () => {
  const { backend, author, newest } = await start()
  const partner = await backend.as('hepeishan')
  // The latest good news from before is the yardstick: as long as the new one waits, a guest must
  // still get this one.
  const before = await newest()
  expect((await author.post('/telegram/add', { ...form, pb_user_id: partner.id })).code).toBe(200)
  expect((await newest()).id).toBe(before.id)

  // Moves the backend's clock on instead of waiting, which lets the new post become visible.
  backend.wait(10 * second)
  const news = await newest()
  expect(news).toMatchObject({ title: '周嘉宁与林<b>&达成合作', content: form.desc, user: { id: author.id } })
  const poster = await backend.app.request(news.telegram.image.replace('https://', '/storage/'))
  const drawing = await poster.text()
  // The second name appears escaped; a bare `>` may stay as it is in SVG text. The missing company
  // must not leave an empty pair of brackets behind.
  for (const words of ['周嘉宁', '（云岭科技 总经理）', '林&lt;b>&amp;', form.desc]) expect(drawing).toContain(words)
  expect(drawing).not.toContain('（）')
  // The author gets a notice although the form gave 0 as the first partner's id, and nobody gets
  // it twice.
  for (const { id } of [author, partner]) {
    expect(backend.world.notices.where(({ to_id, body }) => to_id === id && body === news.title)).toHaveLength(1)
  }
})

// A blank stands in for the missing value, so the test also proves that fields are trimmed before
// they are checked.
it.each(['pa_name', 'pb_name', 'desc'])('refuses good news without %s', async (field) => {
  const { author } = await start()
  expect((await author.post('/telegram/add', { ...form, [field]: ' ' })).message).toBe('请填写完整的喜报信息')
})
