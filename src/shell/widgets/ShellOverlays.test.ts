import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { showActionSheet } from '../actionSheet'
import { askSystemPrompt } from '../host/systemPrompt'
import ShellOverlays from './ShellOverlays.vue'

it('shows what was asked for before the page was complete', async () => {
  void showActionSheet({ items: ['拍摄'] })
  void askSystemPrompt({ title: '允许定位？', answers: { ok: '允许' } })
  const overlays = mount(ShellOverlays)
  await import('../host/SystemPromptHost.vue')
  await flushPromises()
  const shown = document.body.textContent + overlays.text()
  for (const text of ['拍摄', '允许定位？']) expect(shown).toContain(text)
})
