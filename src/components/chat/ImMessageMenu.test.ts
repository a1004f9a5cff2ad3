/*
 * Opens the menu of a message on a real page and presses its buttons by their text. Copying is
 * checked by what reaches the replaced copyText, removing by what reaches the remove function of a
 * bare conversation. Which buttons are there depends on the type, body and state of the message,
 * so each test builds the message it needs.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { messageStates, type ImConversation, type ImMessage } from '@/chat'
import { copyText } from '@/services/copyText'
import { feedback } from '@/services/feedback/feedback'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import ImMessageMenu from './ImMessageMenu.vue'

vi.mock('@/services/copyText')
vi.mock('@/services/tracking/autoTrack')

const remove = vi.fn()
/**
 * Holds just what these tests touch, hence the cast through unknown.
 */
const conversation = { msg: { loaded: [], remove } } as unknown as ImConversation
/**
 * A mention keeps its text in a child node, so copying has to look below the top level.
 */
const mention = { name: 'span', attrs: { class: 'nickname', user_id: 'im-8' }, children: [{ type: 'text', text: '@小林' }] }
const rich = [mention, { type: 'text', text: ' 明天见' }]
const sent = { _id: 'a', state: messageStates.sent }

beforeEach(() => void remove.mockReset())

async function openMenu(message: Partial<ImMessage>) {
  const menu = ref<InstanceType<typeof ImMessageMenu>>()
  const page = { render: () => h(ImMessageMenu, { ref: menu, conversation }) }
  const { wrapper } = await openPages({ chat: page }, { history: memoryHistory(['/chat']) })
  // The menu is placed by the position of the message; zeros do, since no test looks at the place.
  await menu.value!.show({ msg: message as ImMessage, msgContentDomInfo: { top: 0, bottom: 0, left: 0, right: 0 } })
  // Queried anew on each call, because the buttons exist only while the dialog is drawn.
  const buttons = () => wrapper.findAll('[role=dialog] button')
  return {
    names: () => buttons().map((button) => button.text()),
    press: (name: string) => buttons().find((button) => button.text() === name)!.trigger('click'),
  }
}

it.each([
  ['text', '明天见', '明天见'],
  ['rich-text', rich, '@小林 明天见'],
])('copies what a %s says', async (type, body, text) => {
  const { press } = await openMenu({ ...sent, type, body })
  await press('复制')
  // copyText is not reset between the rows, so only the last call counts.
  expect(copyText).toHaveBeenLastCalledWith(text)
})

// A body of nothing but a picture has no text to copy, so the button is left out.
it('copies no pictures', async () => {
  const { names } = await openMenu({ ...sent, type: 'rich-text', body: [{ name: 'img', attrs: { src: 'a' } }] })
  expect(names()).not.toContain('复制')
})

it('removes what has failed, unless it has arrived while the member was asked', async () => {
  expect((await openMenu({ ...sent, type: 'text', body: '好' })).names()).not.toContain('删除')
  // One object is used for both menus below, and its state is changed while the second question is
  // open.
  const failed = { type: 'text', body: '好', state: messageStates.failed } as ImMessage
  const ask = vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
  await (await openMenu(failed)).press('删除')
  await flushPromises()
  expect(remove).toHaveBeenCalledExactlyOnceWith(failed)
  // The message arrives before the member's yes does. The state therefore has to be read again
  // after the answer, not only when the menu opens.
  ask.mockImplementation(async () => {
    failed.state = messageStates.sent
    return true
  })
  await (await openMenu(failed)).press('删除')
  await flushPromises()
  // Still the one call from the first menu; remove is reset between tests, not within one.
  expect(remove).toHaveBeenCalledOnce()
})
