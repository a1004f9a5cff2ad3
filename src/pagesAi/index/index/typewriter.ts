import { readonly, ref, type Ref } from 'vue'
import type { AiDemandItem, AiViewItem } from '@/services/ai/replies'

/** All in milliseconds. */
const pauseBetweenItems = 120
const tick = 50
const perCharacter = 12
const longest = 3000

interface Typewriter {
  isRendering: Readonly<Ref<boolean>>
  append: (items: readonly AiViewItem[]) => void
  /** Shows at once all that is still to come. */
  finish: () => void
  dispose: () => void
}

const isTyped = (item: AiViewItem): item is AiDemandItem =>
  item.type === 'demand' && !item.contacts.length && item.content !== ''

/** Adds items to a reactive list one after another, and types out the bot's texts. */
export function createTypewriterRenderer(targetList: AiViewItem[]): Typewriter {
  const isRendering = ref(false)
  let queue: AiViewItem[] = []
  let timer: ReturnType<typeof setTimeout> | undefined
  let isDisposed = false

  function append(items: readonly AiViewItem[]): void {
    if (isDisposed) return
    queue.push(...items)
    if (!isRendering.value) showNext()
  }

  function showNext(): void {
    const item = queue.shift()
    isRendering.value = item !== undefined
    if (!item) return
    targetList.push(item)
    // What the list answers with is reactive; the item itself is not.
    const shown = targetList.at(-1)!
    if (isTyped(shown)) type(shown)
    else pause()
  }

  function pause(): void {
    timer = setTimeout(showNext, pauseBetweenItems)
  }

  function type(item: AiDemandItem): void {
    const characters = [...item.content]
    const duration = Math.min(longest, perCharacter * characters.length)
    const start = performance.now()
    item.isTyping = true
    const step = () => {
      const part = (performance.now() - start) / duration
      const count = Math.min(characters.length, Math.max(1, Math.ceil(characters.length * part)))
      item.displayContent = characters.slice(0, count).join('')
      if (count < characters.length) timer = setTimeout(step, tick)
      else {
        item.isTyping = false
        pause()
      }
    }
    step()
  }

  function finish(): void {
    clearTimeout(timer)
    const last = targetList.at(-1)
    if (last && isTyped(last)) Object.assign(last, { displayContent: last.content, isTyping: false })
    targetList.push(...queue)
    queue = []
    isRendering.value = false
  }

  function dispose(): void {
    isDisposed = true
    finish()
  }

  return { isRendering: readonly(isRendering), append, finish, dispose }
}
