import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
// Read beforehand, as that can take longer than a test.
import './AppCommentPost.vue'
import LateCommentPost from './LateCommentPost.vue'

vi.mock('@/services/tracking/autoTrack')
enableAutoUnmount(afterEach)

async function loaded(): Promise<void> {
  await vi.dynamicImportSettled()
  await flushPromises()
}

it('opens for a tap that came before its code', async () => {
  const { vm } = mount(LateCommentPost, { attachTo: document.body })
  vm.open({ content_id: 7, reply_comment_id: 3, reply_userName: '林一' })
  await loaded()
  expect(document.querySelector('textarea')?.placeholder).toBe('回复林一：')
})

it('is there for the tap itself once it was prepared, as iOS shows no keyboard later', async () => {
  const { vm } = mount(LateCommentPost, { attachTo: document.body })
  vm.preload()
  await loaded()
  expect(document.querySelector('textarea')).toBeNull()
  vm.open({ content_id: 7 })
  await flushPromises()
  expect(document.activeElement?.tagName).toBe('TEXTAREA')
})
