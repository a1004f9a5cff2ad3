import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { toastState } from '../toast'
import WebFrame from './WebFrame.vue'

it('says so when the browser opens no other window', async () => {
  vi.spyOn(window, 'open').mockReturnValue(null)
  const frame = mount(WebFrame, { props: { src: 'https://news.example/' } })
  await frame.get('button').trigger('click')
  expect(toastState.toast.value?.text).toBe('请允许打开新窗口后重试')
})
