import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { backPage, pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { createDialogChannel, type ChannelOptions, type DialogOptions } from './dialogChannel'

const question = { title: 't', content: 'c' }

/** Two pages that show the channel's dialogs and one that doesn't. */
async function openChannel(options: ChannelOptions<DialogOptions & { note?: string }> = {}) {
  const channel = createDialogChannel(options)
  const hosts: Record<string, ReturnType<typeof channel.useDialog>> = {}
  const page = (name: string) => ({
    setup() {
      hosts[name] = channel.useDialog()
      return () => null
    },
  })
  await openPages({ a: page('a'), b: page('b'), bare: () => null })
  const ask = (title = 't') => {
    const answer = vi.fn()
    void channel.showDialog({ ...question, title }).then(answer)
    return answer
  }
  return { ...channel, hosts, ask }
}

it('answers everybody who asks while a dialog is open with the same choice', async () => {
  const { hosts, showDialog } = await openChannel()
  const answers = [showDialog({ ...question, note: 'n' }), showDialog({ title: 'x', content: '' })]
  expect(hosts.a!.dialog).toEqual({ ...question, note: 'n', visible: true })
  expect(hosts.a!.closeDialog(true)).toBe(true)
  expect(hosts.a!.closeDialog(true)).toBe(false)
  expect(await Promise.all(answers)).toEqual([true, true])

  void showDialog(question)
  expect(hosts.a!.dialog).toEqual({ ...question, visible: true })
})

it('refuses when the page on top shows no dialogs', async () => {
  const { showDialog } = await openChannel()
  await pushPage('/bare')
  expect(await showDialog(question)).toBe(false)
})

it('asks in another way when it has one', async () => {
  const fallback = vi.fn(async () => true)
  const { showDialog } = await openChannel({ fallback, allowInactiveHost: true })
  await pushPage('/bare')
  expect(await showDialog(question)).toBe(true)
  expect(fallback).toHaveBeenCalledWith(question)
})

it('keeps the page on a back press and refuses', async () => {
  const { ask } = await openChannel()
  await pushPage('/b')
  const answer = ask()
  await pressBack()
  expect(answer).toHaveBeenCalledWith(false)
  expect(topPage()?.route).toBe('b')
  await pressBack()
  expect(topPage()?.route).toBe('a')
})

it('refuses when its page is covered', async () => {
  const { ask, hosts } = await openChannel()
  const answer = ask()
  await pushPage('/b')
  expect(answer).toHaveBeenCalledWith(false)
  expect(hosts.a!.dialog.visible).toBe(false)
})

it('lets requests wait for a page and keeps them over covered ones', async () => {
  const { ask, hosts } = await openChannel({ queueWhenUnavailable: true, retainOnHide: true })
  const answers = [ask('1'), ask('2')]
  await pushPage('/bare')
  expect(hosts.a!.dialog.visible).toBe(false)
  await pushPage('/b')
  expect(hosts.b!.dialog).toMatchObject({ visible: true, title: '1' })

  hosts.b!.closeDialog(true)
  await flushPromises()
  expect(answers[0]).toHaveBeenCalledWith(true)
  expect(hosts.b!.dialog).toMatchObject({ visible: true, title: '2' })

  hosts.b!.closeDialog()
  await backPage(2)
  expect(hosts.a!.dialog.visible).toBe(false)
  expect(answers[1]).toHaveBeenCalledWith(false)
})
