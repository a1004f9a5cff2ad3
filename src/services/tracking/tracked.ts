import { autoTrack } from './autoTrack'

export type InteractionType =
  | 'click'
  | 'tap'
  | 'confirm'
  | 'submit'
  | 'change'
  | 'longpress'
  | 'focus'
  | 'blur'

type Handler = (...args: never[]) => unknown
type Control<H extends Handler> = readonly [
  ordinal: number,
  label: string,
  description: string,
  handler: H,
  type?: InteractionType,
]

/**
 * The controls of a component, each reported before its handler runs:
 *
 *     const on = tracked('components/ui/AppSearchBar', {
 *       clear: [2, '清除按钮', '清空输入', clear],
 *       confirm: [1, '搜索框', '提交搜索', search, 'confirm'],
 *     })
 *     // <button @click="on.clear">
 */
export function tracked<T extends Record<string, Handler>>(
  source: string,
  controls: { readonly [K in keyof T]: Control<T[K]> },
): T {
  const entries = Object.entries<Control<Handler>>(controls)
  return Object.fromEntries(
    entries.map(([name, [ordinal, label, description, handler, type = 'click']]) => [
      name,
      (...args: never[]) => {
        void autoTrack({ type, source, handler: name, ordinal, label, description })
        return handler(...args)
      },
    ]),
  ) as T
}
