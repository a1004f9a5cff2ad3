import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { requestLocationPermission } from '@/services/permissions/requests'
import AppConnectMapShell from './AppConnectMapShell.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/elementSize', () => ({ useElementSize: () => ({ value: { width: 375, height: 800 } }) }))
vi.mock('@/services/permissions/requests')
vi.mock('./ContactMap.vue', () => ({ default: MapStub }))

const { MapStub, moveTo } = vi.hoisted(() => {
  const moveTo = vi.fn(async () => {})
  const props = ['center', 'scale', 'markers']
  return { moveTo, MapStub: { name: 'MapStub', props, methods: { moveTo }, template: '<i />' } }
})
const middle = { latitude: 23.1, longitude: 113.2 }

function open(props = {}) {
  const shell = mount(AppConnectMapShell, {
    props: { latitude: '23.1', longitude: '113.2', ...props },
  })
  const map = () => shell.findComponent(MapStub).props() as Record<string, unknown>
  const press = async (label: string, times = 1) => {
    for (let press = 0; press < times; press++) await shell.get(`[aria-label=${label}]`).trigger('click')
    await flushPromises()
  }
  return { shell, map, press }
}

beforeEach(() => {
  moveTo.mockClear()
  vi.mocked(requestLocationPermission).mockResolvedValue()
})

it.each([
  ['in the middle', {}, [middle]],
  ['where the phone is', { deviceLocation: { latitude: 1, longitude: 2 } }, [{ latitude: 1, longitude: 2 }]],
  ['nowhere', { deviceLocation: null }, []],
])('puts the pin %s', (_, props, pins) => {
  expect(open(props).map().markers).toMatchObject(pins)
})

it('zooms between its limits', async () => {
  const { map, press } = open()
  await press('放大地图', 9)
  expect(map().scale).toBe(21)
  await press('缩小地图', 20)
  expect(map().scale).toBe(7)
})

it('goes back to its own point, with leave to', async () => {
  const { press } = open()
  vi.mocked(requestLocationPermission).mockRejectedValueOnce(new Error('reject'))
  await press('回到当前位置')
  expect(moveTo).not.toHaveBeenCalled()
  await press('回到当前位置')
  expect(moveTo).toHaveBeenCalledWith(middle)
})

it('lets the page find the way back', async () => {
  const locateHandler = vi.fn().mockResolvedValueOnce(null).mockResolvedValue({ latitude: 1, longitude: 2 })
  const { map, press } = open({ locateHandler })
  await press('放大地图')
  await press('回到当前位置')
  expect(map()).toMatchObject({ center: middle, scale: 16 })
  await press('回到当前位置')
  expect(map()).toMatchObject({ center: { latitude: 1, longitude: 2 }, scale: 15 })
})

it('begins the list at its share of the page, and gives the map all of it when asked to', async () => {
  const { shell, press } = open()
  const panel = shell.get<HTMLElement>('.panel')
  const mapHeight = () => (shell.getComponent(MapStub).element as HTMLElement).style.height
  // The panel's heading takes 50 of the 440 above the list.
  expect(panel.element.style.top).toBe('390px')
  expect(mapHeight()).toBe('402px')
  await press('切换全屏地图')
  expect(panel.element.style.display).toBe('none')
  expect(mapHeight()).toBe('800px')
  await press('切换全屏地图')
  expect(panel.element.style.top).toBe('390px')
})
