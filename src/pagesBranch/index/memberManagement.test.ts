import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import MembershipEnd from '@/components/organization/MembershipEnd.vue'
import { feedback } from '@/services/feedback/feedback'
import { branchApi } from '@/services/organizations/api'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import MemberManagement from './memberManagement.vue'

vi.mock('@/services/tracking/autoTrack')

const members = [
  { id: 1, job: '会长', user: { name: '周嘉宁', company: { company_name: '云帆' } } },
  { id: 2, user: { name: '唐嘉欣', company: { company_name: '嘉会' } }, company: { company_name: '嘉会会展' } },
  { id: 3 },
]

beforeEach(() => {
  vi.useFakeTimers()
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 'a', status: 'authenticated' })
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(branchApi, 'memberList').mockResolvedValue({ data: { data: members } } as never)
})
afterEach(() => void vi.useRealTimers())

async function open(query: string) {
  const { wrapper } = await openPages({ start: () => null, members: MemberManagement })
  await pushPage(`/members${query}`)
  await flushPromises()
  return wrapper
}

const toasts = () => vi.mocked(feedback.toast).mock.calls.map(([text]) => text)

it('lists the members, and searches once the president pauses', async () => {
  const page = await open('?id=7')
  expect(page.findAll('article').map((row) => row.text())).toEqual(['周嘉宁会长云帆', '唐嘉欣嘉会会展删除', '--删除'])
  const search = page.get('input')
  await search.setValue('唐')
  vi.advanceTimersByTime(200)
  await search.setValue('唐嘉')
  vi.advanceTimersByTime(250)
  expect(vi.mocked(branchApi.memberList).mock.calls).toEqual(
    ['', '唐嘉'].map((name) => [{ page: 1, limit: 20, name, branch_id: '7' }]),
  )
})

it('removes a member without an office, and asks again after a failure', async () => {
  const remove = vi.spyOn(branchApi, 'removeMember').mockRejectedValueOnce(new Error('timeout')).mockResolvedValue({} as never)
  const page = await open('?id=7')
  await page.get('article button').trigger('click')
  await flushPromises()
  const confirm = async () => {
    await page.findAll('button').find((button) => button.text() === '确定')!.trigger('click')
    await flushPromises()
  }
  await confirm()
  await confirm()
  expect(remove.mock.calls).toEqual(Array(2).fill([{ id: 2, branch_id: '7' }]))
  expect(toasts()).toEqual(['踢出成员失败', '踢出成员成功'])
  expect(branchApi.memberList).toHaveBeenCalledTimes(3)
})

it('takes away a member who has gone meanwhile', async () => {
  vi.spyOn(branchApi, 'removeMember').mockRejectedValue(new Error('该成员不存在'))
  const page = await open('?id=7')
  await page.get('article button').trigger('click')
  vi.mocked(branchApi.memberList).mockResolvedValue({ data: { data: [members[0]] } } as never)
  await page.findAll('button').find((button) => button.text() === '确定')!.trigger('click')
  await flushPromises()
  expect([toasts(), page.findAll('article').length]).toEqual([['该成员不存在'], 1])
  expect(page.getComponent(MembershipEnd).props('visible')).toBe(false)
})

it('has nothing to list without a branch', async () => {
  const page = await open('')
  expect(toasts()).toEqual(['缺少分会参数'])
  await page.get('input').setValue('唐')
  vi.advanceTimersByTime(250)
  expect(branchApi.memberList).not.toHaveBeenCalled()
})
