import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { storage } from '@/services/storage'
import { askSystemPrompt } from '@/shell/host/systemPrompt'
import { setPhone, type PhoneSettings } from '@/shell/phone'
import { permissionCatalog } from './catalog'
import {
  requestCameraPermission,
  requestLocationPermission,
  requestMicrophonePermission,
  requestPermission,
} from './requests'

vi.mock('@/shell/host/systemPrompt')

const requests = {
  camera: requestCameraPermission,
  microphone: requestMicrophonePermission,
  location: requestLocationPermission,
  automatic: () => requestLocationPermission({ automatic: true }),
  phone: () => requestPermission('phone', permissionCatalog.phone, async () => {}),
}

let guide: MockInstance<typeof feedback.confirm>

/** A phone that has just got the app; an allowed location ends what a refused one silenced. */
beforeEach(async () => {
  const undecided = { camera: undefined, microphone: undefined, calls: undefined }
  setPhone({ ...undecided, os: 'Android', locationServices: 'on', location: 'granted' })
  await requestLocationPermission()
  setPhone({ location: undefined })
  localStorage.clear()
  vi.mocked(askSystemPrompt).mockReset()
  guide = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
})

/** How it ends, and what the member sees: the system's prompt and the titles of the app's guides. */
async function ask(name: keyof typeof requests, answer?: string): Promise<string[]> {
  const shown: string[] = []
  vi.mocked(askSystemPrompt).mockImplementation(async () => {
    shown.push('prompt')
    return answer!
  })
  guide.mockClear()
  const end = await requests[name]().then(
    () => 'allowed',
    (error) => error.code ?? error.message,
  )
  await flushPromises()
  return [end, ...shown, ...guide.mock.calls.map(([{ title }]) => title!)]
}

type Request = Parameters<typeof ask>
type Step = [PhoneSettings, Request, string[]]

const off = 'LOCATION_SERVICE_DISABLED'

it.each<[string, PhoneSettings, Step[]]>([
  [
    'Android is asked for the microphone once, until the settings allow it',
    {},
    [
      [{}, ['microphone', 'refused'], ['reject', 'prompt', '请开启麦克风权限']],
      [{}, ['microphone'], ['reject', '请开启麦克风权限']],
      [{ microphone: 'granted' }, ['microphone'], ['allowed']],
    ],
  ],
  [
    'Android is asked for the camera until it refuses for good',
    {},
    [
      [{}, ['camera', 'refused'], ['reject', 'prompt', '请开启相机权限']],
      [{}, ['camera', 'blocked'], ['reject', 'prompt', '请开启相机权限']],
      [{}, ['camera'], ['reject', '请开启相机权限']],
    ],
  ],
  [
    'Android is asked for calls whose refusal the app has not seen',
    { calls: 'refused' },
    [
      [{}, ['phone', 'refused'], ['reject', 'prompt', '开启电话权限']],
      [{}, ['phone'], ['reject', '开启电话权限']],
    ],
  ],
  [
    'Android is left alone with automatic requests after a refused location',
    {},
    [
      [{}, ['automatic', 'refused'], ['reject', 'prompt']],
      [{}, ['automatic'], ['reject']],
      [{}, ['location', 'blocked'], ['reject', 'prompt', '请开启位置权限']],
      [{}, ['automatic'], ['reject']],
      [{ location: 'granted' }, ['location'], ['allowed']],
      [{ location: 'refused' }, ['automatic', 'granted'], ['allowed', 'prompt']],
    ],
  ],
  [
    'Android tells of switched-off location services once on its own, and at every tap',
    { locationServices: 'off', location: 'granted' },
    [
      [{}, ['automatic'], [off, '位置信息未开启']],
      [{}, ['automatic'], [off]],
      [{}, ['location'], [off, '位置信息未开启']],
      [{}, ['location'], [off, '位置信息未开启']],
      [{ locationServices: 'on' }, ['automatic'], ['allowed']],
      [{ locationServices: 'off' }, ['automatic'], [off, '位置信息未开启']],
    ],
  ],
  [
    'an iPhone asks by itself when the camera opens',
    { os: 'ios' },
    [
      [{}, ['camera'], ['allowed']],
      [{ camera: 'refused' }, ['camera'], ['reject', '请开启相机权限']],
      [{ microphone: 'blocked' }, ['microphone'], ['reject', '请开启麦克风权限']],
      [{ calls: 'refused' }, ['phone'], ['allowed']],
    ],
  ],
  [
    'an iPhone explains a refused location to automatic requests once',
    { os: 'ios', location: 'refused' },
    [
      [{}, ['automatic'], ['reject', '请开启位置权限']],
      [{}, ['automatic'], ['reject']],
      [{}, ['location'], ['reject', '请开启位置权限']],
      [{ locationServices: 'off' }, ['location'], ['reject', '定位功能未开启']],
      [{ locationServices: 'on', location: 'granted' }, ['automatic'], ['allowed']],
    ],
  ],
])('%s', async (_, settings, steps) => {
  setPhone(settings)
  for (const [change, request, seen] of steps) {
    setPhone(change)
    expect(await ask(...request)).toEqual(seen)
  }
})

it('keeps the answers for later runs, but not that the location services were off', async () => {
  await ask('microphone', 'refused')
  await ask('camera', 'granted')
  setPhone({ locationServices: 'off' })
  await ask('location')
  expect(storage.get('vora_permission_map')).toEqual({ microphone: false, camera: true })
})

it('asks once for everybody who waits for the same permission', async () => {
  vi.mocked(askSystemPrompt).mockResolvedValue('granted')
  await Promise.all([requests.location(), requests.automatic(), requests.camera()])
  expect(askSystemPrompt).toHaveBeenCalledTimes(2)
})

it('shows one guide at a time, which leads to the settings', async () => {
  setPhone({ camera: 'blocked', microphone: 'blocked' })
  guide.mockImplementation(() => flushPromises().then(() => true))
  vi.mocked(askSystemPrompt).mockResolvedValue('allow')
  await Promise.allSettled([requests.camera(), requests.microphone()])
  await vi.waitFor(() => expect(askSystemPrompt).toHaveBeenCalledOnce())
  await flushPromises()
  await Promise.all([requests.camera(), requests.microphone()])
  expect(guide).toHaveBeenCalledOnce()
})
