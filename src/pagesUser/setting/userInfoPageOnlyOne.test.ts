/*
 * Opens the whole profile page and presses save while a chosen video is still being read. The page
 * must send nothing and ask the member to wait.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pickVideo } from '@/services/mediaPicker'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import ProfilePage from './userInfoPageOnlyOne.vue'

// With `spy` the module keeps its real functions, and a test can replace single ones.
vi.mock('@/services/mediaPicker', { spy: true })
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

it('saves no profile without the video that is still being read', async () => {
  const edit = vi.fn()
  const company = { company_name: '云帆', address: '华夏路32号', job_id: 0, job_name: '顾问' }
  const profile = { icon: 'https://media.example/a.png', name: '周嘉宁', mobile: '13800200001', province: '广东省', company }
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/v2/user/detail': () => ({ data: profile }), '/v2/user/edit': edit }))
  // Reports that a video was chosen and then never settles, which holds the page in the state
  // between choosing and having the file.
  vi.mocked(pickVideo).mockImplementation((options) => (options?.onChosen?.(), new Promise(() => {})))
  const { wrapper } = await openPages({ profile: ProfilePage })
  await flushPromises()
  // The video section has the last of the edit buttons.
  const editVideo = wrapper.findAll('.edit-toggle').at(-1)!
  await editVideo.trigger('click')
  for (const name of ['▸ 上传视频', '保存']) {
    await wrapper.findAll('button').find((button) => button.text() === name)!.trigger('click')
    await flushPromises()
  }
  expect([edit.mock.calls, toastState.toast.value?.text]).toEqual([[], '请等待视频选择完成'])
})
