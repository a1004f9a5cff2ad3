import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import type { AiDemandItem, AiTextItem, AiViewItem } from '@/services/ai/replies'
import { createTypewriterRenderer } from './typewriter'

const common = { sender: 'ai', createdAt: '' } as const
const note = (id: string): AiTextItem => ({ ...common, id, type: 'text', content: id })
const answer = (id: string, content: string): AiDemandItem => ({
  ...common,
  id,
  type: 'demand',
  title: '',
  contacts: [],
  content,
  displayContent: content,
  isTyping: false,
})

let list: AiViewItem[]
let typewriter: ReturnType<typeof createTypewriterRenderer>
/** What can be read. */
const shown = () => list.map((item) => (item.type === 'demand' ? item.displayContent : item.id))

beforeEach(() => {
  vi.useFakeTimers()
  list = reactive([])
  typewriter = createTypewriterRenderer(list)
})
afterEach(() => void vi.useRealTimers())

describe('the typewriter', () => {
  it.each([
    [10, 120],
    [100, 1200],
    [300, 3000],
    [2000, 3000],
  ])('types %i characters in %i ms', (length, duration) => {
    typewriter.append([answer('a', '字'.repeat(length))])
    expect(shown()).toEqual(['字'])
    vi.advanceTimersByTime(duration / 2)
    expect(shown()[0]!.length).toBeLessThanOrEqual(length / 2 + 1)
    expect(list[0]).toMatchObject({ isTyping: true })
    vi.advanceTimersByTime(duration / 2 + 50)
    expect(shown()[0]).toHaveLength(length)
    expect(list[0]).toMatchObject({ isTyping: false })
  })

  it('never shows half a character', () => {
    typewriter.append([answer('a', '👍🏽好')])
    expect(shown()).toEqual(['👍'])
  })

  it('shows one item after another, each once the one before is complete', () => {
    typewriter.append([note('first'), answer('a', '一'.repeat(50))])
    typewriter.append([note('last')])
    expect(shown()).toEqual(['first'])
    vi.advanceTimersByTime(120)
    expect(shown()).toEqual(['first', '一'])
    vi.advanceTimersByTime(600 + 119)
    expect(shown()).toEqual(['first', '一'.repeat(50)])
    vi.advanceTimersByTime(1)
    expect(shown()).toHaveLength(3)
    expect(typewriter.isRendering.value).toBe(true)
    vi.advanceTimersByTime(120)
    expect(typewriter.isRendering.value).toBe(false)
  })

  it('shows everything at once when it is to finish, and takes more after that', () => {
    typewriter.append([answer('a', '一二三'), answer('b', '四五六'), note('last')])
    typewriter.finish()
    expect(shown()).toEqual(['一二三', '四五六', 'last'])
    expect(typewriter.isRendering.value).toBe(false)
    vi.runAllTimers()
    expect(list).toHaveLength(3)
    typewriter.append([note('more')])
    expect(shown()).toHaveLength(4)
  })

  it('takes nothing once it is disposed', () => {
    typewriter.append([note('first'), note('second')])
    typewriter.dispose()
    typewriter.append([note('late')])
    expect(shown()).toEqual(['first', 'second'])
  })
})
