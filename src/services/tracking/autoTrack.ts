/*
 * Turns one use of a control into a page name, a key and a readable text, and passes them to
 * appMonitor.markAction, which does the sending. The route of the top page decides both the name
 * and the key.
 */
import { topPage } from '@/shell/pages/stack'
import { appMonitor } from './appMonitor'
import { interactionKey, trackingKeyPart } from './keys'
import { pageNameOf } from './pageNames'

interface Interaction {
  type: string
  handler: string
  ordinal: number
  label: string
  description: string
}

/** What keys and texts call each type of interaction. */
const types = new Map<string, readonly [code: string, verb: string]>([
  ['click', ['c', '点击']],
  ['tap', ['t', '点击']],
  ['confirm', ['cf', '确认']],
  ['submit', ['s', '提交']],
  ['change', ['ch', '切换']],
  ['longpress', ['lp', '长按']],
  ['focus', ['f', '聚焦']],
  ['blur', ['b', '离开']],
  ['navigationBarButtonTap', ['nb', '点击']],
  ['backPress', ['bp', '点击']],
  ['tabItemTap', ['tt', '点击']],
  ['pullDownRefresh', ['pd', '下拉']],
  ['reachBottom', ['rb', '触底']],
])

/** Records that a member used a control, as "Tavlo人脉-点击搜索控件-打开对应页面". */
export async function autoTrack(interaction: Interaction): Promise<void> {
  const { type, handler, ordinal, label, description } = interaction
  // Read before anything is awaited: tracked() reports first and then runs the handler, which may
  // open another page.
  const route = topPage()?.route ?? 'app'
  // An unlisted type serves as its own code, so "swipe" stays "swipe"; one of dots or blanks alone
  // becomes "i".
  const [code, verb] = types.get(type) ?? [trackingKeyPart(type, 'i'), '操作']
  const control = label.trim() || '当前控件'
  const purpose = description.trim() || '执行对应操作'
  const page = pageNameOf(route)
  await appMonitor.markAction(
    page,
    interactionKey(route, code, handler, ordinal),
    `${page}-${verb}${control}-${purpose}`,
  )
}
