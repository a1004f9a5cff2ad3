import { flushPromises } from '@vue/test-utils'
import { h, useTemplateRef } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import AppCertificationGate from './AppCertificationGate.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

let detail: () => object | Promise<object>
let pages: TestPages
let run: (task: () => unknown) => Promise<void>

beforeEach(async () => {
  store.commit('user/RESET')
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/user/prove/detail': async () => ({ data: await detail() }) }),
  )
  const page = {
    setup() {
      const gate = useTemplateRef<InstanceType<typeof AppCertificationGate>>('gate')
      run = async (task) => {
        await gate.value!.run(task)
        await flushPromises()
      }
      return () => h(AppCertificationGate, { ref: 'gate', action: '发布商机' })
    },
  }
  pages = await openPages({ home: () => null, page })
  await pushPage('/page')
})

const prompt = () => pages.wrapper.find('[role="dialog"]')

it('lets certified members pass, once at a time', async () => {
  let answer = (_: object): void => {}
  detail = () => new Promise<object>((resolve) => (answer = resolve))
  const task = vi.fn()
  const runs = [run(task), run(task)]
  await flushPromises()
  answer({ status: '2' })
  await Promise.all(runs)
  expect([task.mock.calls.length, prompt().exists()]).toEqual([1, false])
})

it('lets nobody pass who has gone on to another page meanwhile', async () => {
  let answer = (_: object): void => {}
  detail = () => new Promise<object>((resolve) => (answer = resolve))
  const task = vi.fn()
  const running = run(task)
  await pushPage('/home')
  answer({ status: 2 })
  await running
  expect(task).not.toHaveBeenCalled()
})

it.each([
  [{ status: 1, cert_type: 1 }, '发布商机前需完成身份认证', '去认证'],
  [{ status: '1', cert_type: '2' }, '您的认证信息正在审核中，请耐心等待', '查看进度'],
  [{ status: 3, is_notice: 1, audit_desc: '照片不清晰' }, '审核未通过：照片不清晰', '查看认证结果'],
  [{ status: 3, is_notice: 1 }, '审核未通过，请修改后重新提交', '查看认证结果'],
  [{ status: 3, is_notice: 0 }, '认证审核已处理，请查看认证结果', '查看认证结果'],
  [{}, '发布商机前需完成身份认证', '去认证'],
])('stops members with %j', async (record, text, button) => {
  detail = () => record
  const task = vi.fn()
  await run(task)
  expect(task).not.toHaveBeenCalled()
  expect(prompt().text()).toContain(text)
  expect(prompt().text()).toContain(button)
})

it('asks for the profile first, and is closed by a back press', async () => {
  store.commit('user/SET_PROFILE_CHECK', { need_type_in_info: 1 })
  detail = () => ({ status: 1, cert_type: 2 })
  await run(() => {})
  expect(prompt().text()).toContain('请先完善您的个人信息，再完成身份认证')
  await pressBack()
  await flushPromises()
  expect(topPage()).toMatchObject({ route: 'page', scrollLocks: 0 })
})

it('tells why the state or the task failed', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  detail = () => ({ status: 2 })
  await run(() => Promise.reject(new Error('发布失败')))
  await run(() => Promise.reject(new Error()))
  expect(toast.mock.calls).toEqual([['发布失败'], ['认证状态获取失败，请稍后重试']])
})
