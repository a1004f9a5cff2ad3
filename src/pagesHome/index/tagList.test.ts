import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { circleApi } from '@/services/feed/circleApi'
import type { LikerRecord } from '@/services/feed/records'
import { navigation } from '@/services/navigation'
import type { ApiResult } from '@/services/request/client'
import { openPages } from '@/shell/pages/testing'
import TagList from './tagList.vue'

vi.mock('@/services/feed/circleApi')
vi.mock('@/services/tracking/autoTrack')

const company = { job_name: '店主', company_name: '岭南茶行' }
const user = { id: 3, name: '林悦', city: '广州市', area: '天河区' }
const account = (type: number) => ({ id: 4, name: 'Tavlo商机', area: '越秀区', type })

beforeEach(() => vi.spyOn(navigation, 'push').mockResolvedValue())

it.each<[LikerRecord, string, object | undefined]>([
  [{ user_id: 3, user, company }, '广州·天河区林悦店主岭南茶行', { id: 3, user_type: 1 }],
  [{ user, operate_user: account(2), company }, '广州·天河区林悦店主岭南茶行', { id: 3, user_type: 1 }],
  [{ operate_user: account(2), company }, '越秀区Tavlo商机Tavlo商机官方账号岭南茶行', { id: 4, user_type: 2 }],
  [{ user_id: 0, operate_user: account(9) }, '越秀区Tavlo商机Tavlo官方账号', { id: 4, user_type: 2 }],
  [{ company }, 'Tavlo用户店主岭南茶行', undefined],
])('shows %j, and opens their page', async (liker, text, query) => {
  vi.mocked(circleApi.likeUsers).mockResolvedValue({ data: { data: [liker], total: 12 } } as ApiResult<object>)
  const { wrapper } = await openPages({ likers: TagList })
  await flushPromises()
  expect(wrapper.text()).toContain('共12个点赞用户')
  const row = wrapper.get('li .liker')
  expect(row.text()).toBe(text)
  await row.trigger('click')
  if (query) expect(navigation.push).toHaveBeenCalledExactlyOnceWith('/pagesHome/index/my', query)
  else expect(navigation.push).not.toHaveBeenCalled()
})
