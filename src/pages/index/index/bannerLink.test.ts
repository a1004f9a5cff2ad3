import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { openBanner } from './bannerLink'

vi.mock('./markHome')

it.each([
  [1, 'https://tavlo.example?a=1', 'push', ['/pages/index/openUrl', { url: 'https://tavlo.example?a=1' }]],
  [1, 'tavlo.example', 'toast', ['轮播链接无效']],
  [1, 'https:///a', 'toast', ['轮播链接无效']],
  ['2', ' pages/connect/index ', 'switchTab', ['/pages/connect/index']],
  [2, '/pagesUser/a/b-c?id=1', 'push', ['/pagesUser/a/b-c?id=1']],
  [2, 'https://tavlo.example', 'toast', ['轮播链接无效']],
  [2, 'pages', 'toast', ['轮播链接无效']],
  [3, '/pages/connect/index', 'toast', ['轮播链接无效']],
  [1, ' ', undefined, []],
])('a banner of type %s to "%s" ends in %s', async (type, params, answer, given) => {
  const ways = {
    push: vi.spyOn(navigation, 'push').mockResolvedValue(),
    switchTab: vi.spyOn(navigation, 'switchTab').mockResolvedValue(),
    toast: vi.spyOn(feedback, 'toast').mockReturnValue(),
  }
  await openBanner({ type, params })
  for (const [way, call] of Object.entries(ways)) {
    expect(call.mock.calls).toEqual(way === answer ? [given] : [])
  }
})

it('says when the page behind a banner does not open', async () => {
  vi.spyOn(navigation, 'push').mockRejectedValue({ errMsg: 'push:fail' })
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  await openBanner({ type: 2, params: '/pagesUser/a/b' })
  expect(toast).toHaveBeenCalledWith('链接打开失败')
})
