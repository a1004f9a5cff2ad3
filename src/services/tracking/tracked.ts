import { autoTrack } from './autoTrack'

type InteractionType =
  | 'click'
  | 'tap'
  | 'confirm'
  | 'submit'
  | 'change'
  | 'longpress'
  | 'focus'
  | 'blur'

type Handler = (...args: never[]) => unknown
interface Options {
  /** "click" when left out. */
  type?: InteractionType
  /** The name under which it is recorded, where that is not its key: one handler often serves several controls. */
  name?: string
}
type Control<H extends Handler> = readonly [
  ordinal: number,
  label: string,
  description: string,
  handler: H,
  options?: InteractionType | Options,
]

/**
 * The controls of a component, each reported before its handler runs:
 *
 *     const on = tracked({
 *       clear: [2, '清除按钮', '清空输入', clear],
 *       confirm: [1, '搜索框', '提交搜索', search, 'confirm'],
 *       openAvatar: [3, '头像', '打开名片', openCard, { name: 'openCard' }],
 *     })
 *     // <button @click="on.clear">
 */
export function tracked<T extends Record<string, Handler>>(controls: {
  readonly [K in keyof T]: Control<T[K]>
}): T {
  const entries = Object.entries<Control<Handler>>(controls)
  return Object.fromEntries(
    entries.map(([key, control]) => {
      const handler = control[3]
      return [key, (...args: never[]) => (report(key, control), handler(...args))]
    }),
  ) as T
}

function report(key: string, [ordinal, label, description, , options = {}]: Control<Handler>): void {
  const { type = 'click', name = key } = typeof options === 'string' ? { type: options } : options
  void autoTrack({ type, handler: name, ordinal, label, description })
}
