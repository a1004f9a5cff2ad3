import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import type { SetupContext } from 'vue'
import ReasonQuestion from '@/components/feedback/ReasonQuestion.vue'
import { activityApi } from '@/services/activities/api'
import { navigation } from '@/services/navigation'
import { NetworkError } from '@/services/request/errors'
import { on } from '@/shell/events'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import Participant from './participant.vue'

vi.mock('@/services/activities/api')
vi.mock('@/services/navigation')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/pages/PageOverlay.vue', () => ({
  default: (_: object, { slots }: SetupContext) => slots.default?.(),
}))

const people = [
  { id: 11, user_id: 5, job: '总监', company_name: '远山', user: { id: 5, name: '林晓彤' } },
  { id: 12, user_id: 0, user: { id: 0 } },
]
const { detail, cancelApply } = vi.mocked(activityApi)
const answer = (record: object) => detail.mockResolvedValue({ data: record } as never)

beforeEach(async () => {
  vi.clearAllMocks()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  answer({ is_own: 1, activityApplyUsers: people })
})

async function open(address = '/people?id=3') {
  const { wrapper } = await openPages({ people: Participant }, { history: memoryHistory([address]) })
  await flushPromises()
  const press = async (text: string) => {
    const buttons = [...wrapper.findAll('button')]
    await buttons.find((button) => button.text().includes(text))!.trigger('click')
    await flushPromises()
  }
  return { wrapper, press }
}

it('shows who takes part, and opens the page of those who have one', async () => {
  answer({ is_own: 0, activityApplyUsers: people })
  const { wrapper, press } = await open()
  expect(wrapper.findAll('li').map((row) => row.text())).toEqual(['林晓彤总监远山', 'Tavlo用户'])
  await press('Tavlo用户')
  await press('林晓彤')
  expect(navigation.push).toHaveBeenCalledExactlyOnceWith('/pagesHome/index/my', { id: 5 })
})

it('names nobody to guests', async () => {
  await store.dispatch('session/clear')
  const { wrapper } = await open()
  expect([wrapper.text(), detail.mock.calls]).toEqual([expect.stringContaining('登录后查看参与人员'), []])
})

it('lets the organiser cancel a sign-up with a reason, once', async () => {
  const { wrapper, press } = await open()
  await press('取消报名')
  expect(wrapper.text()).toContain('是否要取消 林晓彤 的活动报名吗')
  await wrapper.get('textarea').setValue('  ')
  await press('确定')
  expect(toastState.toast.value?.text).toBe('请输入取消理由')

  cancelApply.mockRejectedValueOnce(new Error('请稍后再试'))
  await wrapper.get('textarea').setValue(' 场地变小 ')
  await press('确定')
  expect(toastState.toast.value?.text).toBe('请稍后再试')
  expect(wrapper.get('textarea').element.value).toBe(' 场地变小 ')

  let done!: () => void
  cancelApply.mockClear().mockReturnValue(new Promise((resolve) => (done = () => resolve({} as never))))
  await press('确定')
  await press('确定')
  expect(cancelApply).toHaveBeenCalledExactlyOnceWith({ apply_id: 11, reason: '场地变小' })
  answer({ is_own: 1, activityApplyUsers: [] })
  const changed = vi.fn()
  on('updateActivity', changed)
  done()
  await flushPromises()
  expect(changed).toHaveBeenCalledOnce()
  expect(wrapper.getComponent(ReasonQuestion).props('visible')).toBe(false)
  expect(wrapper.text()).toContain('暂无参与人员')
})

it('cancels no sign-up twice whose guest is off the list in spite of a failure', async () => {
  const { wrapper, press } = await open()
  await press('取消报名')
  await wrapper.get('textarea').setValue('场地变小')
  cancelApply.mockRejectedValue(new NetworkError())
  answer({ is_own: 1, activityApplyUsers: people.slice(1) })
  await press('确定')
  expect(toastState.toast.value?.text).toBe('取消报名成功')
  expect(wrapper.findAll('li')).toHaveLength(1)
})

it('says why there is nobody to see, and tries again', async () => {
  detail.mockRejectedValueOnce(new Error('网络不给力'))
  const { wrapper, press } = await open()
  expect(wrapper.text()).toContain('网络不给力')
  await press('重新加载')
  expect(wrapper.findAll('li')).toHaveLength(2)
})

it('asks for nothing without an activity', async () => {
  const { wrapper } = await open('/people')
  expect(wrapper.text()).toContain('缺少活动参数')
  expect(detail).not.toHaveBeenCalled()
})
