import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { showActionSheet } from '../actionSheet'
import { askSystemPrompt } from '../host/systemPrompt'
import { openLocation, shownLocation } from '../map/location'
import { openPreview, previewImages } from '../media/preview'
import { backPage, pushPage } from '../pages/stack'
import { openPages } from '../pages/testing'
import { scanQrCode } from '../scanner/scan'
import ShellOverlays from './ShellOverlays.vue'

it('shows what was asked for before the page was complete', async () => {
  showActionSheet({ items: ['拍摄'] }).catch(() => {})
  void askSystemPrompt({ title: '允许定位？', answers: { ok: '允许' } })
  const overlays = mount(ShellOverlays)
  await import('../host/SystemPromptHost.vue')
  await flushPromises()
  const shown = document.body.textContent + overlays.text()
  for (const text of ['拍摄', '允许定位？']) expect(shown).toContain(text)
})

it.each([
  ['is covered', () => pushPage('/other')],
  ['closes', () => backPage()],
])('closes what a page has opened when that %s', async (_, change) => {
  await openPages({ home: () => null, chat: () => null, other: () => null })
  await pushPage('/chat')
  mount(ShellOverlays, { shallow: true })
  await previewImages({ urls: ['/a.png'] })
  openLocation({ latitude: 23, longitude: 113 })
  const choices = Promise.allSettled([showActionSheet({ items: ['删除对话'] }), scanQrCode()])
  await change()
  expect(await choices).toMatchObject([{ status: 'rejected' }, { status: 'rejected' }])
  expect([openPreview.value, shownLocation.value]).toEqual([undefined, undefined])
})
