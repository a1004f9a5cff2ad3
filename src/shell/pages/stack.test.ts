import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { defineComponent, h, ref, type Component } from 'vue'
import { onBackPress, onHide, onLoad, onReady, onShow, onUnload, usePage } from './page'
import {
  backPage,
  pageStack,
  prepareReload,
  pressBack,
  pushPage,
  relaunchPage,
  replacePage,
  switchTab,
  topPage,
} from './stack'
import { memoryHistory, openPages } from './testing'

let events: string[]
let isKept: boolean
let askedBy: string[]

beforeEach(() => {
  events = []
  isKept = false
  askedBy = []
})

/** Tells what happens to it, and counts the clicks on it. */
const page: Component = defineComponent(() => {
  const { route, query } = usePage()
  const note = (event: string) => () => void events.push(`${route} ${event}`)
  const clicks = ref(0)
  onLoad(({ id }) => note(id ? `load ${id}` : 'load')())
  onShow(note('show'))
  onReady(note('ready'))
  onHide(note('hide'))
  onUnload(note('unload'))
  onBackPress((source) => {
    askedBy.push(source)
    return isKept
  })
  return () => h('button', { onClick: () => clicks.value++ }, `${route} ${query.id ?? ''} ${clicks.value}`)
})

const pages = { home: page, me: page, list: page, detail: page, terms: page }
const open = (stack?: string[]) =>
  openPages(pages, { tabs: ['home', 'me'], history: memoryHistory(stack) })
const stack = () => pageStack.levels.map(({ url }) => url)

describe('the stack and the history', () => {
  const cases: [string, () => Promise<void>, string[]][] = [
    ['push', () => pushPage('/detail?id=2'), ['/home', '/list', '/detail?id=1', '/detail?id=2']],
    ['replace', () => replacePage('/detail?id=2'), ['/home', '/list', '/detail?id=2']],
    ['replace by a tab page', () => replacePage('/me?a=1'), ['/me?a=1']],
    ['relaunch', () => relaunchPage('/detail?id=2'), ['/detail?id=2']],
    ['switch to another tab', () => switchTab('/me'), ['/me']],
    ['switch to the tab below', () => switchTab('/home'), ['/home']],
    ['back', () => backPage(), ['/home', '/list']],
    ['back by too many', () => backPage(9), ['/home']],
    ['back press', () => pressBack(), ['/home', '/list']],
  ]

  it.each(cases)('agree after: %s', async (_, change, expected) => {
    const { history } = await open()
    await pushPage('/list')
    await pushPage('/detail?id=1')
    await change()
    expect(stack()).toEqual(expected)
    expect(history.current()).toEqual(expected)
    expect(history.index).toBe(expected.length - 1)
  })

  it.each([
    ['an unknown page', () => pushPage('/nowhere'), 'page not found: nowhere'],
    ['an unknown page in place of this', () => replacePage('/toString'), 'page not found: toString'],
    ['a tab page on top', () => pushPage('/me'), 'push:fail a tab page is switched to'],
    ['a page as a tab', () => switchTab('/detail'), 'switchTab:fail not a tab page'],
    ['back from the first page', () => backPage(), 'back:fail no page below'],
  ])('stay as they are when this fails: %s', async (_, change, errMsg) => {
    const { history } = await open()
    await expect(change()).rejects.toMatchObject({ errMsg })
    expect(stack()).toEqual(['/home'])
    expect(history.entries).toEqual([['/home']])
  })

  it('open a page once when it is tapped twice', async () => {
    await open()
    await Promise.all([pushPage('/detail?id=1'), pushPage('/detail?id=1')])
    expect(stack()).toEqual(['/home', '/detail?id=1'])
  })

  it('leave a page once when its way out is tapped twice', async () => {
    await open()
    await pushPage('/list')
    await pushPage('/detail?id=1')
    await Promise.all([backPage(), backPage()])
    expect(stack()).toEqual(['/home', '/list'])
  })
})

it('gives a page the focus again that it had before another covered it', async () => {
  const { wrapper } = await open()
  document.body.append(wrapper.element)
  const button = wrapper.get('button').element
  button.focus()
  await pushPage('/list')
  wrapper.findAll('button').find((other) => other.text().startsWith('list'))!.element.focus()
  await backPage()
  await flushPromises()
  expect(document.activeElement).toBe(button)
})

it.each([
  ['its heading', [h('input'), h('h1')], 'H1'],
  ['itself without one', [h('input')], 'SECTION'],
  ['the field that it has focused', [h('h1'), h('input', { onVnodeMounted: ({ el }) => el!.focus() })], 'INPUT'],
])('begins a new page at %s', async (_, content, expected) => {
  const { wrapper } = await openPages({ home: page, form: () => content })
  document.body.append(wrapper.element)
  wrapper.get('button').element.focus()
  await pushPage('/form')
  await flushPromises()
  expect(document.activeElement?.tagName).toBe(expected)
})

it('names the document after its page', async () => {
  const form = defineComponent(() => {
    usePage().title = '编辑商品'
    return () => null
  })
  const styles = { home: { title: '首页' }, overlay: { title: '', background: 'transparent' } }
  await openPages({ home: page, form, overlay: page }, { styles })
  const titles = []
  for (const change of [() => pushPage('/overlay'), () => backPage(), () => pushPage('/form'), () => backPage()]) {
    await change()
    titles.push(document.title)
  }
  expect(titles).toEqual(['首页', '首页', '编辑商品', '首页'])
})

describe('the browser', () => {
  it('goes back and forward', async () => {
    const { history } = await open()
    await pushPage('/list')
    await pushPage('/detail?id=1')
    await history.move(-2)
    expect(stack()).toEqual(['/home'])
    await history.move(2)
    expect(stack()).toEqual(['/home', '/list', '/detail?id=1'])
    await history.move(-1)
    expect(topPage()).toMatchObject({ route: 'list', component: page })
  })

  it.each([
    [false, 'back', 'forward'],
    [true, 'none', 'none'],
  ])('does not see a page slide a second time: %s', async (wasShown, back, forward) => {
    const { history } = await open()
    await pushPage('/list')
    await history.move(-1, wasShown)
    expect(pageStack.motion.value).toBe(back)
    await history.move(1, wasShown)
    expect(pageStack.motion.value).toBe(forward)
  })

  it('opens a typed address on top of the page', async () => {
    const { history } = await open()
    await history.type('/detail?id=7')
    expect(stack()).toEqual(['/home', '/detail?id=7'])
    expect(history.current()).toEqual(['/home', '/detail?id=7'])
    await history.type('/nowhere')
    expect(stack()).toEqual(['/home', '/detail?id=7'])
    expect(history.index).toBe(1)
    await history.type('/me')
    expect(stack()).toEqual(['/me'])
    expect(history.index).toBe(0)
  })

  it('opens an address that was typed while the first page was loading', async () => {
    const history = memoryHistory()
    const load = async (route: string) => {
      if (route === 'home') await history.type('/news')
      return page
    }
    await openPages({ home: page, news: page }, { history, load })
    await flushPromises()
    expect(topPage()?.route).toBe('news')
  })

  it('opens the address it was given, else the first page', async () => {
    await open(['/detail?id=3'])
    expect(stack()).toEqual(['/detail?id=3'])
    await open(['/nowhere'])
    expect(stack()).toEqual(['/home'])
  })

  it('builds the pages below a reloaded one when they are reached', async () => {
    const { wrapper, history } = await open(['/home', '/list', '/detail?id=1'])
    const built = () => wrapper.findAll('[data-route]').map((host) => host.attributes('data-route'))
    expect(built()).toEqual(['detail'])
    await history.move(-1)
    expect(built()).toEqual(['list'])
    await backPage()
    expect(built()).toEqual(['home'])
    expect(stack()).toEqual(['/home'])
  })

  it('comes back when the page keeps a back press', async () => {
    const { history } = await open()
    await pushPage('/detail?id=1')
    isKept = true
    await history.move(-1)
    await pressBack()
    await backPage()
    expect(askedBy).toEqual(['member', 'member', 'app'])
    expect(stack()).toEqual(['/home', '/detail?id=1'])
    expect(history.index).toBe(1)
  })

  it('can leave a page that is still loading the next one', async () => {
    const { history } = await open()
    await pushPage('/list')
    const pushed = pushPage('/detail?id=1')
    await history.move(-1)
    await pushed
    expect(stack()).toEqual(['/home'])
    expect(history).toMatchObject({ index: 0, entries: [['/home'], ['/home', '/list']] })
  })

  it('can move on while a page is still loading', async () => {
    let moveOn = () => {}
    const history = memoryHistory()
    const load = async (route: string) => {
      if (route === 'list') moveOn()
      return page
    }
    await openPages(pages, { history, load })
    await pushPage('/list')
    await history.move(-1)
    moveOn = () => void history.type('/detail?id=7')
    await history.move(1)
    expect(stack()).toEqual(['/home', '/list', '/detail?id=7'])
    expect(history.entries).toEqual([['/home'], ['/home', '/list'], stack()])
  })

  it.each<[string, () => Promise<void>, string[]]>([
    ['opened', () => pushPage('/detail'), ['/home', '/list', '/detail']],
    ['put in the place of another', () => replacePage('/detail'), ['/home', '/detail']],
    ['opened as the only one', () => relaunchPage('/detail'), ['/detail']],
    ['a tab', () => switchTab('/me'), ['/me']],
  ])('finds the page that was %s when the app is loaded anew meanwhile', async (_, change, stack) => {
    const load = async (route: string) => {
      if (!['detail', 'me'].includes(route)) return page
      await prepareReload()
      throw new Error('reloaded')
    }
    const { history } = await openPages(pages, { tabs: ['home', 'me'], load })
    await pushPage('/list')
    await expect(change()).rejects.toThrow()
    expect(history.current()).toEqual(stack)
    expect(history.index).toBe(stack.length - 1)
  })

  it('stays where the pages are when the one below cannot be loaded', async () => {
    const { history } = await openPages(
      { home: page, detail: page },
      {
        history: memoryHistory(['/home', '/detail']),
        load: async (route) => {
          if (route === 'home') throw new Error('offline')
          return page
        },
      },
    )
    await history.move(-1)
    await expect(backPage()).rejects.toMatchObject({ errMsg: 'page could not be loaded: home' })
    expect(stack()).toEqual(['/home', '/detail'])
    expect(history.index).toBe(1)
  })
})

describe('a page that does not come', () => {
  let arrive = () => {}
  const openSlowly = (slow: string, history = memoryHistory()) => {
    const load = (route: string, signal: AbortSignal) =>
      new Promise<Component>((resolve, reject) => {
        signal.addEventListener('abort', () => reject(signal.reason))
        arrive = () => resolve(page)
        if (route !== slow) arrive()
      })
    return openPages(pages, { tabs: ['home', 'me'], history, load })
  }

  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }))
  afterEach(() => void vi.useRealTimers())

  it.each<[string, (history: ReturnType<typeof memoryHistory>) => Promise<void>, string[]]>([
    ['another tab', () => switchTab('/me'), ['/me']],
    ['another page', () => pushPage('/terms'), ['/home', '/list', '/terms']],
    ['a press on the back button', () => pressBack(), ['/home', '/list']],
    ["a press on the page's own back button", () => backPage(), ['/home', '/list']],
    ["the phone's own back press", (history) => history.move(-1), ['/home']],
  ])('is given up after a second for %s', async (_, go, expected) => {
    for (const pause of [200, 5000]) {
      const { history } = await openSlowly('detail')
      await pushPage('/list')
      const opened = expect(pushPage('/detail')).rejects.toMatchObject({ errMsg: 'page could not be loaded: detail' })
      await vi.advanceTimersByTimeAsync(pause)
      const gone = go(history)
      await vi.advanceTimersByTimeAsync(900)
      await Promise.all([gone, opened])
      await flushPromises()
      expect(stack()).toEqual(expected)
      expect(history.current()).toEqual(expected)
    }
  })

  it('keeps the app open when a back press on the first page gives it up', async () => {
    const { history } = await openSlowly('me')
    history.replace([])
    history.push(stack())
    const shown = expect(switchTab('/me')).rejects.toThrow()
    await vi.advanceTimersByTimeAsync(1500)
    await history.move(-1)
    await shown
    expect(stack()).toEqual(['/home'])
    expect(history.index).toBe(1)
  })

  it.each<[string, string[], (history: ReturnType<typeof memoryHistory>) => Promise<unknown>]>([
    ['the back button', ['/home', '/list'], () => pressBack()],
    ['the back button of a page that was opened alone', ['/list'], () => pressBack()],
    ["the phone's own back press", ['/home', '/list'], (history) => history.move(-1)],
  ])('is awaited on when a second press goes back to it: %s', async (_, opened, goBack) => {
    const history = memoryHistory(opened)
    history.entries.unshift([])
    await history.go(1)
    await openSlowly('home', history)
    const first = goBack(history)
    await vi.advanceTimersByTimeAsync(1500)
    const second = goBack(history)
    await vi.advanceTimersByTimeAsync(1500)
    arrive()
    await Promise.all([first, second])
    await flushPromises()
    expect(stack()).toEqual(['/home'])
    expect(history.index).toBe(1)
  })

  it('opens when it is asked for once more after a back press', async () => {
    await openSlowly('detail')
    await pushPage('/list')
    const first = expect(pushPage('/detail')).rejects.toThrow()
    const left = pressBack()
    const second = pushPage('/detail')
    await vi.advanceTimersByTimeAsync(1500)
    await Promise.all([first, left])
    arrive()
    await second
    expect(stack()).toEqual(['/home', '/list', '/detail'])
  })
})

describe('a page', () => {
  it('hears what happens to it', async () => {
    await open()
    await pushPage('/detail?id=1')
    await backPage()
    await switchTab('/me')
    await relaunchPage('/home')
    expect(events).toEqual([
      ...['home load', 'home show', 'home ready'],
      ...['home hide', 'detail load 1', 'detail show', 'detail ready'],
      ...['detail unload', 'home show'],
      ...['home hide', 'me load', 'me show', 'me ready'],
      ...['me unload', 'home unload', 'home load', 'home show', 'home ready'],
    ])
  })

  it('keeps its state under another page and behind another tab', async () => {
    const { wrapper } = await open()
    await wrapper.get('button').trigger('click')
    await pushPage('/detail')
    await switchTab('/me')
    await switchTab('/home')
    expect(wrapper.get('[data-route=home] button').text()).toBe('home  1')
  })

  it.each([
    ['1', {}, 'list  1'],
    ['2', {}, 'list  0'],
    ['', {}, 'list  0'],
    ['', { waitsForViewer: true }, 'list  1'],
  ])('that "1" has left is opened anew for anybody else: "%s", %j', async (next, list, text) => {
    let viewer = '1'
    const { wrapper } = await openPages(pages, { tabs: ['home'], styles: { list }, viewer: () => viewer })
    await pushPage('/list')
    await wrapper.get('[data-route=list] button').trigger('click')
    await pushPage('/detail')
    viewer = next
    await backPage()
    await flushPromises()
    expect(wrapper.findAll('[data-route=list]').map((host) => host.text())).toEqual([text])
    expect(stack()).toEqual(['/home', '/list'])
  })

  it.each([
    ['2', {}, ['list  0', 'detail  0']],
    ['1', {}, ['list  1', 'detail  1']],
    ['2', { waitsForViewer: true }, ['list  1', 'detail  0']],
  ])('on which the session of "1" has ended opens anew at once for anybody else: "%s", %j', async (next, list, texts) => {
    const viewer = ref('1')
    const { wrapper } = await openPages(pages, { tabs: ['home'], styles: { list }, viewer: () => viewer.value })
    const click = (route: string) => wrapper.get(`[data-route=${route}] button`).trigger('click')
    await click('home')
    await pushPage('/list')
    await click('list')
    await pushPage('/detail')
    await click('detail')
    viewer.value = ''
    // Guests read the terms before they sign in.
    await pushPage('/terms')
    await backPage()
    await flushPromises()
    expect(wrapper.get('[data-route=detail]').text()).toBe('detail  1')

    viewer.value = next
    await flushPromises()
    expect(wrapper.get('[data-route=detail]').text()).toBe(texts[1])
    await backPage()
    await flushPromises()
    expect(wrapper.get('[data-route=list]').text()).toBe(texts[0])
    expect(wrapper.get('[data-route=home]').text()).toBe('home  1')
    expect(stack()).toEqual(['/home', '/list'])
  })

  it("goes on as the member's when a guest signs in on it", async () => {
    const viewer = ref('')
    const { wrapper } = await openPages(pages, { viewer: () => viewer.value })
    await wrapper.get('button').trigger('click')
    for (const [next, text] of [['1', 'home  1'], ['', 'home  1'], ['2', 'home  0']] as const) {
      viewer.value = next
      await flushPromises()
      expect(wrapper.text()).toBe(text)
    }
  })

  it('asks the newest handler first and stops at the one that keeps it', async () => {
    const asked: string[] = []
    const answers = (name: string, answer: boolean) => () => {
      asked.push(name)
      return answer
    }
    await openPages({
      home: page,
      form: {
        setup() {
          onBackPress(answers('draft', false))
          onBackPress(answers('popup', true))
          onBackPress(answers('report', false))
          return () => null
        },
      },
    })
    await pushPage('/form')
    await pressBack()
    expect(asked).toEqual(['report', 'popup'])
  })

  it('shows through a transparent one', async () => {
    const { wrapper } = await openPages(
      { home: page, overlay: page, full: page },
      { styles: { overlay: { background: 'transparent' } } },
    )
    const isHidden = () => wrapper.get('[data-route=home]').classes('is-hidden')
    await pushPage('/overlay')
    expect(isHidden()).toBe(false)
    await pushPage('/full')
    await flushPromises()
    expect(isHidden()).toBe(true)
  })

  it('shows through a transparent one that was reloaded', async () => {
    const { wrapper } = await openPages(
      { home: page, list: page, overlay: page },
      {
        styles: { overlay: { background: 'transparent' } },
        history: memoryHistory(['/home', '/list', '/overlay']),
      },
    )
    expect(wrapper.get('[data-route=list]').classes('is-hidden')).toBe(false)
    expect(wrapper.find('[data-route=home]').exists()).toBe(false)
    await backPage()
    expect(events).toEqual([
      ...['list load', 'overlay load', 'list show', 'list ready', 'list hide'],
      ...['overlay show', 'overlay ready', 'overlay unload', 'list show'],
    ])
  })
})
