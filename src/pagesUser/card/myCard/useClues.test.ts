import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { checkWechatBinding } from '@/services/auth/wechatBinding'
import { cardApi } from '@/services/card/api'
import { normalizeCardVisit } from '@/services/card/visits'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { profileApi } from '@/services/profile/api'
import { userApi } from '@/services/profile/userApi'
import type { ApiResult } from '@/services/request/client'
import { openConcern } from './testing'
import { useClues } from './useClues'

vi.mock('@/services/auth/wechatBinding')
vi.mock('@/services/card/api')
vi.mock('@/services/profile/api')
vi.mock('@/services/profile/userApi')

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const { visitDetail, visitList, visitNotifyStatus, visitStats } = vi.mocked(cardApi)
const { setConfig } = vi.mocked(userApi)
let toast: ReturnType<typeof vi.spyOn>
let push: ReturnType<typeof vi.spyOn>

/** As the server keeps it. */
let account = { isBound: true, isFollowing: true, isOn: false }

beforeEach(() => {
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  push = vi.spyOn(navigation, 'push').mockResolvedValue()
  account = { isBound: true, isFollowing: true, isOn: false }
  vi.mocked(checkWechatBinding).mockImplementation(async () => account.isBound)
  vi.mocked(profileApi.oaQrcode).mockImplementation(async () => answer('https://a.example/code.png'))
  visitNotifyStatus.mockImplementation(async () =>
    answer({ visit_notify_enabled: Number(account.isOn), wx_oa_bound: Number(account.isFollowing) }),
  )
  setConfig.mockReset().mockImplementation(async ({ value }) => {
    account.isOn = value === '1'
    return answer(null)
  })
})

it('leads an owner whose account is not bound to WeChat there, if they want to', async () => {
  account.isBound = false
  const { concern, ask } = await openConcern(useClues)
  ask.mockResolvedValueOnce(false)
  await concern.notice.open()
  expect(push).not.toHaveBeenCalled()
  await concern.notice.open()
  expect(push).toHaveBeenCalledWith('/pagesUser/setting/bindWechat')
  expect(concern.notice.isOpen.value).toBe(false)
})

it('switches notices on once the owner follows the account that sends them, and off again', async () => {
  account.isFollowing = false
  const { notice } = (await openConcern(useClues)).concern
  await notice.open()
  expect(notice.isOpen.value).toBe(true)
  expect(notice.qrCode.value).toBe('https://a.example/code.png')
  await notice.act()
  expect(toast).toHaveBeenLastCalledWith('暂未检测到服务号绑定，请完成绑定后重试')
  expect(setConfig).not.toHaveBeenCalled()

  account.isFollowing = true
  await notice.act()
  expect(toast).toHaveBeenLastCalledWith('来访通知已开启')
  expect(notice.status.isOn).toBe(true)
  await notice.act()
  expect(toast).toHaveBeenLastCalledWith('来访通知已关闭')
  expect(account.isOn).toBe(false)
})

it('has switched notices on also when the server cannot be asked afterwards', async () => {
  const { notice } = (await openConcern(useClues)).concern
  setConfig.mockImplementation(async () => {
    visitNotifyStatus.mockRejectedValueOnce(new Error('Bad Gateway'))
    return answer(null)
  })
  await notice.change(true)
  expect(toast).toHaveBeenLastCalledWith('来访通知已开启')
  expect(notice.status.isOn).toBe(true)
})

it('shows a switch as it is now, not as an answer from before tells', async () => {
  const { notice } = (await openConcern(useClues)).concern
  let answerLate!: () => void
  visitNotifyStatus.mockReturnValueOnce(
    new Promise((resolve) => (answerLate = () => resolve(answer({ visit_notify_enabled: 0, wx_oa_bound: 1 })))),
  )
  void notice.loadStatus('clue-tab')
  await notice.change(true)
  answerLate()
  await flushPromises()
  expect(notice.status.isOn).toBe(true)
})

it('shows the steps of the visit that was opened last', async () => {
  const { detail } = (await openConcern(useClues)).concern
  const answers = new Map<unknown, (result: ApiResult<object>) => void>()
  visitDetail.mockImplementation((id) => new Promise((resolve) => answers.set(id, resolve)))
  for (const id of [1, 2]) void detail.open(normalizeCardVisit({ id, visitor: { name: `访客${id}` } }))
  answers.get(2)!(answer({ visitor_label: '老客户', steps: [{ step_type: 'open_goods' }] }))
  answers.get(1)!(answer({ steps: [{ step_type: 'view_card' }] }))
  await flushPromises()
  expect(detail.visit.value).toMatchObject({ name: '老客户', steps: [{ label: '打开商品' }] })
  expect(detail.isLoading.value).toBe(false)
})

it('tells steps that could not be read from none, and reads them when asked again', async () => {
  const { detail } = (await openConcern(useClues)).concern
  visitDetail.mockRejectedValueOnce(new Error('Bad gateway'))
  await detail.open(normalizeCardVisit({ id: 1, visitor: { name: '访客' } }))
  expect(detail.failure.value).toBe('访问详情加载失败')
  visitDetail.mockResolvedValueOnce(answer({ steps: [{ step_type: 'view_card' }] }))
  await detail.open(detail.visit.value!)
  expect(detail.visit.value).toMatchObject({ name: '访客', steps: [{ label: '查看名片' }] })
  expect(detail.failure.value).toBe('')
})

it('reads the visits as soon as the guest who looks at them turns out to be the owner', async () => {
  visitList.mockReset().mockImplementation(async () => answer([{ id: 1 }]))
  visitStats.mockImplementation(async () => answer({ days: 30, visitor_count: 1 }))
  const { concern, state } = await openConcern(useClues, { isOwner: false, activeTab: 'clue' })
  concern.open()
  expect(visitList).not.toHaveBeenCalled()
  state.isOwner = true
  await flushPromises()
  expect(concern.view.value).toMatchObject({ days: 30, visitorCount: 1, list: { state: { status: 'nomore' } } })
})
