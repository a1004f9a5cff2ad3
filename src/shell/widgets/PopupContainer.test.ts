import { h, nextTick, useTemplateRef } from 'vue'
import { expect, it, vi } from 'vitest'
import { backPage, pressBack, pushPage, topPage } from '../pages/stack'
import { openPages } from '../pages/testing'
import PopupContainer from './PopupContainer.vue'

async function openPopup(props: Record<string, unknown> = {}) {
  let popup!: Readonly<{ value: InstanceType<typeof PopupContainer> | null }>
  const onChange = vi.fn()
  const page = {
    setup() {
      popup = useTemplateRef('popup')
      return () => [
        h('button', { id: 'outside' }),
        h(PopupContainer, { ref: 'popup', onChange, ...props }, () => h('button', { id: 'inside' })),
      ]
    },
  }
  const { wrapper } = await openPages({ home: () => null, page })
  document.body.append(wrapper.element)
  await pushPage('/page')
  wrapper.get<HTMLElement>('#outside').element.focus()
  await popup.value!.open()
  return { wrapper, popup: popup.value!, shows: () => onChange.mock.calls.map(([{ show }]) => show) }
}

it('holds the page and the focus while it is open', async () => {
  const { wrapper, popup, shows } = await openPopup()
  const page = topPage()!
  expect([page.scrollLocks, page.shades.length]).toEqual([1, 1])
  wrapper.get<HTMLElement>('#outside').element.focus()
  expect(document.activeElement?.role).toBe('dialog')

  popup.close()
  popup.close()
  expect([page.scrollLocks, page.shades.length]).toEqual([0, 0])
  expect(document.activeElement?.id).toBe('outside')
  expect(shows()).toEqual([true, false])
})

it.each([
  ['may', true],
  ['may not', false],
])('%s be dismissed', async (_, maskCloses) => {
  const { wrapper, popup, shows } = await openPopup({ maskCloses })
  const ways = [
    () => wrapper.get('.van-overlay').trigger('click'),
    () => wrapper.get('#inside').trigger('keydown', { key: 'Escape' }),
    () => topPage()!.shades[0]!.dismiss(),
  ]
  for (const dismiss of ways) {
    const before = shows().length
    await dismiss()
    expect(shows().length > before).toBe(maskCloses)
    if (maskCloses) await popup.open()
  }
  await pressBack()
  expect(topPage()!.route).toBe(maskCloses ? 'page' : 'home')
})

it('hears the keyboard after the button that had the focus is gone', async () => {
  const { wrapper, shows } = await openPopup()
  const inside = wrapper.get<HTMLElement>('#inside').element
  inside.focus()
  inside.remove()
  const below = vi.fn()
  document.addEventListener('keydown', below)
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
  expect(shows()).toEqual([true, false])
  expect(below).not.toHaveBeenCalled()
})

it('takes no more taps once it closes', async () => {
  const { wrapper, popup } = await openPopup()
  const isDead = () => wrapper.get('#inside').element.closest('[inert]') !== null
  expect(isDead()).toBe(false)
  popup.close()
  await nextTick()
  expect(isDead()).toBe(true)
})

it('does not keep the app from leaving the page', async () => {
  await openPopup()
  await backPage()
  expect(topPage()!.route).toBe('home')
})
