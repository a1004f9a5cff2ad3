import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { toastState } from '../toast'
import RichEditor from './RichEditor.vue'

vi.mock('../media/image', () => ({ readImageInformation: () => Promise.reject(new Error('broken')) }))

it('says so when a pasted picture is broken', async () => {
  const editor = mount(RichEditor, { props: { label: '消息' } })
  const clipboardData = { files: [new File(['…'], 'a.png', { type: 'image/png' })], types: ['Files'] }
  await editor.get('[role=textbox]').trigger('paste', { clipboardData })
  await flushPromises()
  expect(toastState.toast.value?.text).toBe('图片无法读取')
  expect(editor.emitted('input')).toBeUndefined()
})
