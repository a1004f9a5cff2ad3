import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { PhoneSettings } from '@/shell/phone'

const { askSystemPrompt } = vi.hoisted(() => ({ askSystemPrompt: vi.fn() }))
vi.mock('@/shell/host/systemPrompt', () => ({ askSystemPrompt }))

/** The app starts anew on a phone with these settings; what it kept from earlier runs stays. */
async function startApp(settings: PhoneSettings) {
  vi.resetModules()
  const { setPhone } = await import('@/shell/phone')
  const { feedback } = await import('../feedback/feedback')
  const { permissionCatalog } = await import('./catalog')
  const requests = await import('./requests')
  setPhone(settings)
  const guide = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)

  const run = {
    camera: requests.requestCameraPermission,
    microphone: requests.requestMicrophonePermission,
    location: requests.requestLocationPermission,
    automatic: () => requests.requestLocationPermission({ automatic: true }),
    phone: () => requests.requestPermission('phone', permissionCatalog.phone, async () => {}),
  }

  /** How it ends, and what the member sees: the system's prompt and the titles of the app's guides. */
  async function ask(name: keyof typeof run, answer?: string): Promise<string[]> {
    const shown: string[] = []
    askSystemPrompt.mockReset().mockImplementation(async () => {
      shown.push('prompt')
      return answer
    })
    guide.mockClear()
    const end = await run[name]().then(
      () => 'allowed',
      (error) => error.code ?? error.message,
    )
    await flushPromises()
    return [end, ...shown, ...guide.mock.calls.map(([{ title }]) => title!)]
  }
  return { ask, run, guide, setPhone }
}

type Request = Parameters<Awaited<ReturnType<typeof startApp>>['ask']>
type Step = [PhoneSettings | undefined, Request, string[]]

const off = 'LOCATION_SERVICE_DISABLED'

it.each<[string, PhoneSettings, Step[]]>([
  [
    'Android is asked for the microphone once, until the settings allow it',
    { os: 'Android' },
    [
      [undefined, ['microphone', 'refused'], ['reject', 'prompt', '请开启麦克风权限']],
      [undefined, ['microphone'], ['reject', '请开启麦克风权限']],
      [{ microphone: 'granted' }, ['microphone'], ['allowed']],
    ],
  ],
  [
    'Android is asked for the camera until it refuses for good',
    { os: 'Android' },
    [
      [undefined, ['camera', 'refused'], ['reject', 'prompt', '请开启相机权限']],
      [undefined, ['camera', 'blocked'], ['reject', 'prompt', '请开启相机权限']],
      [undefined, ['camera'], ['reject', '请开启相机权限']],
    ],
  ],
  [
    'Android is asked for calls whose refusal the app has not seen',
    { os: 'Android', calls: 'refused' },
    [
      [undefined, ['phone', 'refused'], ['reject', 'prompt', '开启电话权限']],
      [undefined, ['phone'], ['reject', '开启电话权限']],
    ],
  ],
  [
    'Android is left alone with automatic requests after a refused location',
    { os: 'Android' },
    [
      [undefined, ['automatic', 'refused'], ['reject', 'prompt']],
      [undefined, ['automatic'], ['reject']],
      [undefined, ['location', 'blocked'], ['reject', 'prompt', '请开启位置权限']],
      [undefined, ['automatic'], ['reject']],
      [{ location: 'granted' }, ['location'], ['allowed']],
      [{ location: 'refused' }, ['automatic', 'granted'], ['allowed', 'prompt']],
    ],
  ],
  [
    'Android tells of switched-off location services once on its own, and at every tap',
    { os: 'Android', locationServices: 'off', location: 'granted' },
    [
      [undefined, ['automatic'], [off, '位置信息未开启']],
      [undefined, ['automatic'], [off]],
      [undefined, ['location'], [off, '位置信息未开启']],
      [undefined, ['location'], [off, '位置信息未开启']],
      [{ locationServices: 'on' }, ['automatic'], ['allowed']],
      [{ locationServices: 'off' }, ['automatic'], [off, '位置信息未开启']],
    ],
  ],
  [
    'an iPhone asks by itself when the camera opens',
    { os: 'ios' },
    [
      [undefined, ['camera'], ['allowed']],
      [{ camera: 'refused' }, ['camera'], ['reject', '请开启相机权限']],
      [{ microphone: 'blocked' }, ['microphone'], ['reject', '请开启麦克风权限']],
      [{ calls: 'refused' }, ['phone'], ['allowed']],
    ],
  ],
  [
    'an iPhone explains a refused location to automatic requests once',
    { os: 'ios', location: 'refused' },
    [
      [undefined, ['automatic'], ['reject', '请开启位置权限']],
      [undefined, ['automatic'], ['reject']],
      [undefined, ['location'], ['reject', '请开启位置权限']],
      [{ locationServices: 'off' }, ['location'], ['reject', '定位功能未开启']],
      [{ locationServices: 'on', location: 'granted' }, ['automatic'], ['allowed']],
    ],
  ],
])('%s', async (_, settings, steps) => {
  localStorage.clear()
  const { ask, setPhone } = await startApp(settings)
  for (const [change, request, seen] of steps) {
    setPhone(change ?? {})
    expect(await ask(...request)).toEqual(seen)
  }
})

it('remembers a refused microphone across runs, but not a silenced location', async () => {
  localStorage.clear()
  const { ask } = await startApp({ os: 'Android' })
  await ask('microphone', 'refused')
  await ask('automatic', 'refused')

  const later = await startApp({ os: 'Android' })
  expect(await later.ask('microphone')).toEqual(['reject', '请开启麦克风权限'])
  expect(await later.ask('automatic', 'granted')).toEqual(['allowed', 'prompt'])
})

it('asks once for everybody who waits for the same permission', async () => {
  localStorage.clear()
  const { run } = await startApp({ os: 'Android' })
  askSystemPrompt.mockReset().mockResolvedValue('granted')
  await Promise.all([run.location(), run.automatic(), run.camera()])
  expect(askSystemPrompt).toHaveBeenCalledTimes(2)
})

it('shows one guide at a time, which leads to the settings', async () => {
  localStorage.clear()
  const { run, guide } = await startApp({ os: 'Android', camera: 'blocked', microphone: 'blocked' })
  guide.mockImplementation(() => flushPromises().then(() => true))
  askSystemPrompt.mockReset().mockResolvedValue('allow')
  await Promise.allSettled([run.camera(), run.microphone()])
  await vi.waitFor(() => expect(askSystemPrompt).toHaveBeenCalledOnce())
  await flushPromises()
  await Promise.all([run.camera(), run.microphone()])
  expect(guide).toHaveBeenCalledOnce()
})
