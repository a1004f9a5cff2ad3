/*
 * Runs the scanner from scanQrCode to its end with a faked camera and QR reader, and checks how
 * the promise settles and whether the camera is freed. Opened tracks sit in a shared set until
 * they are stopped, so its size tells how many cameras are in use. scan() waits for getUserMedia,
 * so that a test acts on a scanner that has already asked for its camera.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { pressBack, pushPage, topPage } from '../pages/stack'
import { openPages } from '../pages/testing'
import { setPhone } from '../phone'
import ScannerHost from '../widgets/ScannerHost.vue'
import { readQrCode } from './readQrCode'
import { scanQrCode } from './scan'
// Loads it before it is opened: a busy machine takes long.
import './ScannerView.vue'

vi.mock('./readQrCode')
enableAutoUnmount(afterEach)

/** The cameras that are open. */
const open = new Set<object>()

function openCamera() {
  const track = { stop: () => open.delete(track) }
  open.add(track)
  return { getTracks: () => [track] } as unknown as MediaStream
}
const getUserMedia = vi.fn(async () => openCamera())

beforeEach(async () => {
  open.clear()
  getUserMedia.mockClear()
  setPhone({ camera: 'granted' })
  vi.stubGlobal('navigator', { userAgent: '', mediaDevices: { getUserMedia } })
  // watchForCode doesn't call readQrCode while the width is 0, so the row "a code" could never end
  // with one.
  Object.defineProperty(HTMLVideoElement.prototype, 'videoWidth', { value: 640, configurable: true })
  Object.defineProperty(HTMLMediaElement.prototype, 'srcObject', { writable: true, configurable: true })
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  // The row "a code" leaves an answer behind; without the reset, later scans would end by
  // themselves.
  vi.mocked(readQrCode).mockReset().mockResolvedValue(undefined)
  await openPages({ home: () => null, other: () => null })
})

/** Opens the scanner; the answer tells how it ended. */
async function scan() {
  const host = mount(ScannerHost, { global: { stubs: { transition: false } } })
  // A failure becomes its errMsg, so `end` resolves either way and a cancelled scan leaves no
  // unhandled rejection.
  const end = scanQrCode().catch(({ errMsg }) => errMsg)
  await vi.waitFor(() => expect(getUserMedia).toHaveBeenCalled())
  return { host, end }
}

async function setHidden(isHidden: boolean): Promise<void> {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden)
  document.dispatchEvent(new Event('visibilitychange'))
  await flushPromises()
}

const cancelled = 'scanCode:fail cancel'

it.each<[string, (scanner: Awaited<ReturnType<typeof scan>>) => unknown, string]>([
  ['its button', ({ host }) => host.get('[aria-label=关闭]').trigger('click'), cancelled],
  ['a back press', pressBack, cancelled],
  ['another page', () => pushPage('/other'), cancelled],
  ['a code', () => vi.mocked(readQrCode).mockResolvedValue('code'), 'code'],
])('%s closes it and frees the camera', async (_, leave, outcome) => {
  const scanner = await scan()
  await vi.waitFor(() => expect(open.size).toBe(1))
  await leave(scanner)
  expect(await scanner.end).toBe(outcome)
  await vi.waitFor(() => expect([open.size, scanner.host.find('video').exists()]).toEqual([0, false]))
})

it('a back press leaves the page below as it is', async () => {
  await pushPage('/other')
  const { end } = await scan()
  await pressBack()
  await end
  expect(topPage()?.route).toBe('other')
})

it('frees a camera that opens after it was closed', async () => {
  let answer = () => {}
  // The camera's answer is held back until the scan is cancelled. There is no stream to release at
  // that moment, so watchForCode has to stop it when it arrives.
  getUserMedia.mockImplementationOnce(() => new Promise((resolve) => (answer = () => resolve(openCamera()))))
  const { end } = await scan()
  await pressBack()
  await end
  answer()
  await flushPromises()
  expect(open.size).toBe(0)
})

it('leaves the camera to others while the app is out of sight', async () => {
  const { end } = await scan()
  await flushPromises()
  await setHidden(true)
  expect(open.size).toBe(0)
  await setHidden(false)
  expect(open.size).toBe(1)
  await pressBack()
  await end
})

it.each([
  ['the member', () => getUserMedia.mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))],
  ['a pretended phone', () => setPhone({ os: 'ios', camera: 'refused' })],
])('names the permission that %s refuses', async (_, refuse) => {
  // The first row fails inside getUserMedia with NotAllowedError; the second is turned away by
  // askForPermissions before the camera is opened. Both end in the same refusal.
  refuse()
  mount(ScannerHost)
  await expect(scanQrCode()).rejects.toMatchObject({ errMsg: expect.stringContaining('permission denied') })
})
