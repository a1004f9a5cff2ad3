import { nextTick } from 'vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createModalQueue, type ModalOptions } from './modalQueue'

let route: string
let queue: ReturnType<typeof createModalQueue>
const whenSettled = vi.fn(async () => {})

beforeEach(() => {
  route = 'a'
  queue = createModalQueue(() => route, whenSettled)
})

/** A page that comes to the top and shows itself. */
function openPage(name: string) {
  route = name
  const host = queue.createHost(name)
  host.show()
  return host
}

const cancelled = { confirm: false, cancel: true, content: '', errMsg: 'showModal:fail cancel' }
const duplicate = { ...cancelled, errMsg: 'showModal:fail duplicate' }

it('shows one dialog at a time, in the order of asking', async () => {
  const page = openPage('a')
  const first = queue.ask({ title: '1', cancelText: '不' })
  void queue.ask({ title: '2' })
  expect(page.state).toMatchObject({ visible: true, title: '1', cancelText: '不' })

  page.close(true, 'typed')
  expect(await first).toEqual({
    confirm: true,
    cancel: false,
    content: 'typed',
    errMsg: 'showModal:ok',
  })
  await nextTick()
  expect(page.state).toMatchObject({ visible: true, title: '2', cancelText: '取消' })
  expect(queue.busy).toBe(true)

  page.close(false)
  expect(queue.busy).toBe(false)
})

describe('asked twice', () => {
  const options: ModalOptions = { title: 't', content: 'c' }

  it.each<[string, ModalOptions, boolean]>([
    ['the same', {}, true],
    ['other buttons’ colours', { confirmColor: 'red' }, true],
    ['another title', { title: 'x' }, false],
    ['another content', { content: 'x' }, false],
    ['another alignment', { contentAlign: 'left' }, false],
    ['another type', { dialogType: 'success' }, false],
    ['an input', { editable: true }, false],
    ['a default value spelt out', { showCancel: true }, false],
    ['another confirm text', { confirmText: 'x' }, false],
    ['another cancel text', { cancelText: 'x' }, false],
    ['no page of its own', { global: true }, false],
  ])('%s', async (_, change, isRefused) => {
    for (const isShown of [true, false]) {
      queue = createModalQueue(() => route, whenSettled)
      if (isShown) openPage('a')
      void queue.ask(options)
      const answered = vi.fn()
      void queue.ask({ ...options, ...change }).then(answered)
      await new Promise(setImmediate)
      expect(answered.mock.calls).toEqual(isRefused ? [[duplicate]] : [])
    }
  })

  it('from two pages, each shows its own', () => {
    const a = openPage('a')
    void queue.ask(options)
    a.hide()
    const b = openPage('b')
    void queue.ask(options)
    expect(b.state.visible).toBe(true)
  })
})

describe('a dialog of a page that is covered', () => {
  it('waits until the page is shown again', () => {
    const a = openPage('a')
    a.hide()
    void queue.ask({ title: 'for a' })
    const b = openPage('b')
    expect(b.state.visible).toBe(false)

    b.unload()
    route = 'a'
    a.show()
    expect(a.state).toMatchObject({ visible: true, title: 'for a' })
  })

  it('is dismissed with the page, the newest first', async () => {
    const a = openPage('a')
    const order: string[] = []
    const ask = (title: string) =>
      queue.ask({ title, fail: () => void order.push(title) })
    const answers = [ask('shown'), ask('2'), ask('3')]
    a.unload()
    expect(await Promise.all(answers)).toEqual([cancelled, cancelled, cancelled])
    expect(order).toEqual(['shown', '3', '2'])
    expect(queue.busy).toBe(false)
  })

  it('is not dismissed by what is left of an earlier page with the same route', () => {
    const old = openPage('a')
    old.unload()
    const page = openPage('a')
    void queue.ask({ title: '1' })
    void queue.ask({ title: '2' })
    old.unload()
    page.close(true)
    expect(queue.busy).toBe(true)
  })
})

it('moves a global dialog along, ahead of those that wait', () => {
  const a = openPage('a')
  void queue.ask({ title: 'global', global: true })
  void queue.ask({ title: 'other', global: true })
  a.hide()
  expect(a.state.visible).toBe(false)
  expect(openPage('b').state).toMatchObject({ visible: true, title: 'global' })
})

it('does not show a dialog on the page that asks while it is left, however long that takes', async () => {
  let arrive = () => {}
  whenSettled.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  const a = openPage('a')
  void queue.ask({ title: 'later', afterLeave: true })
  void queue.ask({ title: 'now' })
  await nextTick()
  expect(a.state.title).toBe('now')
  a.close(true)
  await nextTick()
  expect(a.state.visible).toBe(false)

  a.unload()
  const b = openPage('b')
  arrive()
  await new Promise(setImmediate)
  expect(b.state).toMatchObject({ visible: true, title: 'later' })
})

describe('callbacks', () => {
  it.each([
    ['a button', true, ['success', 'complete']],
    ['a back press', false, ['fail', 'complete']],
  ])('after %s', async (_, byButton, expected) => {
    const page = openPage('a')
    const calls: string[] = []
    const note = (name: string) => async () => void calls.push(name)
    const answer = queue.ask({
      success: note('success'),
      fail: note('fail'),
      complete: note('complete'),
    })
    if (byButton) page.close(false)
    else page.dismiss()
    await answer
    expect(calls).toEqual(expected)
  })

  it('that fail reject the answer and stop nothing else', async () => {
    const page = openPage('a')
    const complete = vi.fn()
    const fault = new Error('fault')
    const answer = queue.ask({ success: () => Promise.reject(fault), complete })
    void queue.ask({ title: 'next' })
    page.close(true)
    await expect(answer).rejects.toBe(fault)
    expect(complete).toHaveBeenCalledOnce()
    expect(page.state).toMatchObject({ visible: true, title: 'next' })
  })
})
