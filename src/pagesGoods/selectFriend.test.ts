import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { relationshipApi } from '@/services/friends/api'
import { sendGoods } from '@/services/goods/sending'
import { withQuery } from '@/services/navigation'
import type { ApiResult } from '@/services/request/client'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import SelectFriend from './selectFriend.vue'

vi.mock('@/services/goods/sending')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const friends = ['Amy', 'Ben'].map((name, index) => ({ letter: name[0], data: [{ id: index + 1, name }] }))
let pages: TestPages

beforeEach(async () => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(private readonly tell: (entries: object[]) => void) {}
      observe = () => this.tell([{ isIntersecting: true }])
      disconnect() {}
    },
  )
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(relationshipApi, 'friends').mockImplementation(async ({ name } = {}) => {
    const found = friends.filter(({ data }) => data[0]!.name.includes(String(name)))
    return { code: 200, data: found } as ApiResult<never>
  })
  vi.mocked(sendGoods).mockReset().mockResolvedValue(2)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
})

async function open(goodsData: string): Promise<void> {
  const history = memoryHistory(['/home', withQuery('/pick', { id: 12, goodsData })])
  pages = await openPages({ home: () => null, pick: SelectFriend }, { history })
  await flushPromises()
}

async function press(...names: string[]): Promise<void> {
  for (const name of names) {
    await pages.wrapper
      .findAll('button')
      .find((each) => each.text().startsWith(name))!
      .trigger('click')
  }
  await flushPromises()
}

it('sends goods with any title to all who were picked, also those that a later search leaves out', async () => {
  vi.useFakeTimers()
  await open(JSON.stringify({ id: 3, title: '100%纯棉' }))
  await press('Ben')
  await pages.wrapper.get('input').setValue('Amy')
  await pages.wrapper.get('form').trigger('submit')
  await flushPromises()
  expect(pages.wrapper.findAll('[role="checkbox"]')).toHaveLength(1)
  await press('Amy', '确定分享', '分享中')
  expect(vi.mocked(sendGoods).mock.calls).toEqual([
    [{ id: '12', title: '100%纯棉' }, [expect.objectContaining({ id: 2 }), expect.objectContaining({ id: 1 })]],
  ])
  expect(feedback.toast).toHaveBeenCalledWith('分享成功', { icon: 'success' })
  await vi.advanceTimersByTimeAsync(500)
  expect(topPage()?.route).toBe('home')
  vi.useRealTimers()
})

it('says how many have got the goods when some could not', async () => {
  vi.mocked(sendGoods).mockResolvedValue(1)
  await open('{}')
  await press('Amy', 'Ben', '确定分享')
  expect(feedback.toast).toHaveBeenCalledWith('已成功分享给 1 位好友', { icon: 'success' })
})

it('keeps the choice when nobody has got them', async () => {
  vi.mocked(sendGoods).mockRejectedValue(new Error('offline'))
  await open('{}')
  await press('Amy', '确定分享')
  expect(feedback.toast).toHaveBeenCalledWith('分享失败，请稍后重试')
  expect(pages.wrapper.text()).toContain('已选 1 人')
  expect(topPage()?.route).toBe('pick')
})

it('says what is missing', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  await open('{broken')
  await press('确定分享')
  await press('Amy', '确定分享')
  expect(vi.mocked(feedback.toast).mock.calls).toEqual([['请选择要分享的好友'], ['商品信息不存在']])
  expect(sendGoods).not.toHaveBeenCalled()
})
