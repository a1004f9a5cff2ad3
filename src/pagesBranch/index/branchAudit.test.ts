import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { SetupContext } from 'vue'
import ReasonQuestion from '@/components/feedback/ReasonQuestion.vue'
import { branchApi } from '@/services/organizations/api'
import type { JoinRequestRecord } from '@/services/organizations/members'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import BranchAudit from './branchAudit.vue'

vi.mock('@/services/organizations/api', () => ({ branchApi: { auditList: vi.fn(), auditStatus: vi.fn() } }))
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/pages/PageOverlay.vue', () => ({
  default: (_: object, { slots }: SetupContext) => slots.default?.(),
}))

const { auditList, auditStatus } = vi.mocked(branchApi)
const company = { company_name: '远山科技', job_name: '总监', city: '广州市', area: '', address: '建设路1号' }
const waiting: JoinRequestRecord[] = [
  { id: 7, status: '0', desc: '想认识同行', user: { name: '林晓彤', company } },
  { id: 8 },
]

let pages: TestPages

beforeEach(async () => {
  vi.useFakeTimers()
  auditList.mockReset().mockResolvedValue({ data: { data: waiting } } as never)
  auditStatus.mockReset().mockResolvedValue({} as never)
  store.commit('user/SET_PROFILE', { id: 5 })
  pages = await openPages({ audit: BranchAudit })
  await flushPromises()
})
afterEach(() => {
  vi.useRealTimers()
})

const rows = () => pages.wrapper.findAll('article').map((row) => row.text())
const toast = () => toastState.toast.value?.text

async function press(text: string): Promise<void> {
  await pages.wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
  await flushPromises()
}

it('shows what is known of each request', () => {
  expect(rows()).toEqual([
    '林晓彤总监远山科技广州市·建设路1号备注：想认识同行拒绝同意',
    '--备注：拒绝同意',
  ])
})

it('never shows one tab’s requests under another', async () => {
  let late!: (answer: never) => void
  auditList.mockReturnValueOnce(new Promise((resolve) => (late = resolve)))
  await press('已同意')
  expect(rows()).toEqual([])
  auditList.mockRejectedValueOnce(new Error('网络不给力'))
  await press('已拒绝')
  late({ data: { data: waiting } } as never)
  await flushPromises()
  expect([rows(), pages.wrapper.text()]).toEqual([[], expect.stringContaining('网络不给力')])
  await press('重新加载')
  expect(auditList).toHaveBeenLastCalledWith({ name: '', status: 2, page: 1, limit: 10 })
  expect(rows()).toHaveLength(2)
})

it('searches once the member pauses', async () => {
  const field = pages.wrapper.get('input')
  auditList.mockClear()
  await field.setValue('林')
  vi.advanceTimersByTime(200)
  await field.setValue('林晓')
  vi.advanceTimersByTime(200)
  expect(auditList).not.toHaveBeenCalled()
  vi.advanceTimersByTime(50)
  expect(auditList).toHaveBeenCalledExactlyOnceWith({ name: '林晓', status: 0, page: 1, limit: 10 })
})

it('takes away what was decided on another phone meanwhile', async () => {
  await press('拒绝')
  await pages.wrapper.get('textarea').setValue('名额已满')
  auditStatus.mockRejectedValueOnce(new Error('该申请已处理'))
  auditList.mockResolvedValue({ data: { data: waiting.slice(1) } } as never)
  await press('确定')
  expect([toast(), rows().length]).toEqual(['该申请已处理', 1])
  expect(pages.wrapper.getComponent(ReasonQuestion).props('visible')).toBe(false)
})

it('keeps the reason of a refusal until the server has it', async () => {
  await press('拒绝')
  expect(pages.wrapper.text()).toContain('拒绝 林晓彤 的入会申请')
  await press('确定')
  expect([toast(), auditStatus.mock.calls]).toEqual(['请输入拒绝原因', []])
  await pages.wrapper.get('textarea').setValue(' 名额已满 ')
  auditStatus.mockRejectedValueOnce(new Error('该申请已处理'))
  await press('确定')
  expect(toast()).toBe('该申请已处理')
  expect(pages.wrapper.get('textarea').element.value).toBe(' 名额已满 ')
  auditList.mockResolvedValue({ data: { data: [] } } as never)
  await press('确定')
  expect(auditStatus).toHaveBeenLastCalledWith({ id: '7', status: 2, audit_desc: '名额已满' })
  expect(pages.wrapper.text()).toContain('暂无审核申请')
  expect(pages.wrapper.getComponent(ReasonQuestion).props('visible')).toBe(false)
})
