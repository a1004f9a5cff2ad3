/*
 * Runs autoTrack and appMonitor down to a mocked sendRequest and reads the records from the
 * requests that reach it. Key building, page names, the store and the request client are the real
 * ones; apart from the transport, only the top page is replaced. Before each test the session is
 * cleared and the server answers with success.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { appMonitor } from './appMonitor'
import { autoTrack } from './autoTrack'

vi.mock('@/shell/http')
// The rest of the module stays real; only the top page is fixed, which gives the records their
// route and page name.
vi.mock('@/shell/pages/stack', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  topPage: () => ({ route: 'pages/index/index' }),
}))

const transport = vi.mocked(sendRequest)
const click = { type: 'click', handler: 'open', ordinal: 2, label: '', description: '' }

beforeEach(() => {
  transport.mockReset().mockResolvedValue({ statusCode: 200, data: { code: 200 }, headers: {} })
  store.commit('session/CLEAR_SESSION')
})

it.each([
  [{}, 'auto.pages/index/index.c.open.2', 'Tavlo人脉-点击当前控件-执行对应操作'],
  [
    { type: 'confirm', label: ' 搜索框 ', description: '提交搜索' },
    'auto.pages/index/index.cf.open.2',
    'Tavlo人脉-确认搜索框-提交搜索',
  ],
  [{ type: 'swipe', label: '卡片' }, 'auto.pages/index/index.swipe.open.2', 'Tavlo人脉-操作卡片-执行对应操作'],
])('records %j as %s', async (given, key, action) => {
  await autoTrack({ ...click, ...given })
  expect(transport.mock.lastCall![0].data).toMatchObject({
    client_type: 'app',
    phone_brand: '--',
    page: 'Tavlo人脉',
    key,
    action,
  })
})

// A token of blanks counts as signed out, so the record goes to the guests' address and carries a
// tourist_id, which a member's record lacks.
it.each([
  ['Bearer-1', '/front/user/data', undefined],
  [' ', '/front/tourist/data', expect.any(String)],
])('with the token %j reports to %s', async (accessToken, url, guestId) => {
  store.commit('session/SET_ACCESS_TOKEN', { accessToken })
  await appMonitor.markAction('p', 'k', 'a')
  const [request] = transport.mock.lastCall!
  expect(request.url).toBe(url)
  expect(request.data).toHaveProperty('key', 'k')
  expect((request.data as { tourist_id?: string }).tourist_id).toEqual(guestId)
})

it('fails for nobody but the developer', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  transport.mockResolvedValue({ statusCode: 401, data: '', headers: {} })
  expect(await appMonitor.markAction('p', 'k', 'a')).toBeNull()
  // One request only: a 401 on a record must start neither a token refresh nor a second try.
  expect(transport).toHaveBeenCalledOnce()
  expect(log).toHaveBeenCalledWith('[action]', expect.objectContaining({ code: 401 }))
})

it('hands an error to the developer with whatever record tells where it came from', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const [error, context] = [new Error('offline'), { page: 'p', operation: 'load', userId: 7 }]
  appMonitor.reportError(error, context)
  expect(log).toHaveBeenCalledWith(context, error)
})
