import { expect, it } from 'vitest'
import { ref } from 'vue'
import { closeOnBackPress } from './backPress'
import { pushPage } from './stack'
import { openPages } from './testing'

const press = (key: string, init = {}) =>
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, ...init }))

it('closes what is open at Escape, the newest first, and nothing below another page', async () => {
  const [panel, map] = [ref(false), ref(false)]
  const setup = () => {
    for (const thing of [panel, map]) closeOnBackPress(() => thing.value, () => (thing.value = false))
    return () => null
  }
  const opened = () => [panel.value, map.value]
  await openPages({ 'pages/chat': { setup }, 'pages/other': { render: () => null } })
  panel.value = true
  map.value = true

  press('Enter')
  press('Escape', { isComposing: true })
  expect(opened()).toEqual([true, true])
  press('Escape')
  expect(opened()).toEqual([true, false])
  await pushPage('/pages/other')
  press('Escape')
  expect(opened()).toEqual([true, false])
})
