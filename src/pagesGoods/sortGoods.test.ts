import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppDragSortList from '@/components/form/AppDragSortList.vue'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { pressBack } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import SortGoods from './sortGoods.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const goods = [{ id: 1, title: '红茶', sort: 2 }, { id: 2, title: '绿茶', sort: 1 }]
const signIn = (userId: string) => store.dispatch('session/completeLogin', { accessToken: 't', userId })

beforeEach(() => {
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/goods/list': () => ({ data: goods }) }))
})

it('keeps the new order while its member signs in again, and nobody else', async () => {
  await signIn('3')
  const { wrapper } = await openPages({ home: SortGoods })
  await flushPromises()
  const titles = () => wrapper.findAll('li b').map((title) => title.text())
  const list = wrapper.getComponent(AppDragSortList)
  list.vm.$emit('update:modelValue', [...list.props('modelValue')!].reverse())

  await store.dispatch('session/clear')
  await flushPromises()
  expect(titles()).toEqual(['绿茶', '红茶'])
  await signIn('3')
  await flushPromises()
  expect(titles()).toEqual(['绿茶', '红茶'])

  await store.dispatch('session/clear')
  await signIn('4')
  await flushPromises()
  expect(titles()).toEqual(['红茶', '绿茶'])
})

it('asks before a new order is lost', async () => {
  const ask = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  await signIn('3')
  const { wrapper } = await openPages({ home: SortGoods })
  await flushPromises()
  const list = wrapper.getComponent(AppDragSortList)
  list.vm.$emit('update:modelValue', [...list.props('modelValue')!].reverse())
  await pressBack()
  expect(ask).toHaveBeenCalledOnce()
})
