/*
 * Serves the app's own texts, settings and pictures, none of which depend on who asks. The content
 * is fixed in the code or the seed; only the time, the picture addresses and the links to articles
 * are worked out for each call.
 */
import { about } from '../texts/about'
import { agreement } from '../texts/agreement'
import { htmlOf } from '../texts/html'
import { privacy } from '../texts/privacy'
import { privateMap } from '../texts/privateMap'
import { carousels } from '../world/seed/carousels'
import { timeText } from '../world/time'
import { articleUrl } from './articles'
import { answer, type Backend } from './context'

/**
 * Each key is a route of its own: an entry added here is served without further code.
 */
const documents = {
  '/config/register/content': agreement,
  '/config/privacy': privacy,
  '/config/about': about,
  '/user/collect/explain': privateMap,
}

export function configApi(front: Backend): void {
  for (const [path, text] of Object.entries(documents)) {
    front.get(path, (c) => answer(c, htmlOf(text, c.var.world.pictureUrl)))
  }

  front.get('/config/system/info', (c) =>
    answer(c, {
      time: timeText(c.var.world.now()),
      private_url: 'https://contacts.tavlo.example/private',
    }),
  )

  front.get('/config/service/tel', (c) => answer(c, '020-83331234'))

  /** By this code people follow the platform's account in WeChat. */
  front.get('/config/oa/qrcode', (c) => answer(c, c.var.world.pictureUrl('codes/1')))

  front.get('/other/app/maintenance', (c) =>
    answer(c, [
      { key: 'title', value: '维护公告' },
      { key: 'content', value: '<p>系统将于周日凌晨两点至四点升级，期间可能无法登录。</p>' },
    ]),
  )

  front.get('/carousel/list', (c) => {
    // A missing position becomes NaN, which equals nothing, so the answer is an empty list.
    const wanted = Number(c.req.query('position'))
    // Rows of type 1 name an article by its title in `params`, which is exchanged for the
    // article's address; other rows keep theirs. `picture` is taken out and goes to the client as
    // the full address in `img`.
    const rows = carousels
      .filter(({ position }) => position === wanted)
      .map(({ picture, ...row }) => ({
        ...row,
        params: row.type === 1 ? articleUrl(c, ({ title }) => title === row.params) : row.params,
        img: c.var.world.pictureUrl(picture),
      }))
    return answer(c, rows)
  })
}
