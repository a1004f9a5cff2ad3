import { beforeEach, expect, it } from 'vitest'
import { backPage, pushPage } from './pages/stack'
import { openPages } from './pages/testing'
import { hideLoading, showLoading, toastState } from './toast'

const title = () => toastState.loading.value?.title

beforeEach(() => openPages({ list: () => null, card: () => null }))

it('shows whoever leaves a slow page no indicator of it', async () => {
  await pushPage('/card')
  showLoading({ title: '正在创建' })
  expect(title()).toBe('正在创建')
  await backPage()
  expect(title()).toBeUndefined()
})

it("goes on with a page's indicator when the task of another page ends", async () => {
  await pushPage('/card')
  const left = showLoading({ title: '正在创建' })
  await backPage()
  showLoading({ title: '正在删除' })
  hideLoading(left)
  expect(title()).toBe('正在删除')
  hideLoading()
  expect(title()).toBeUndefined()
})
