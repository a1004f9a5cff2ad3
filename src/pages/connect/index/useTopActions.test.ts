import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import type { ContactMode } from '@/services/contacts/records'
import { navigation } from '@/services/navigation'
import { useTopActions } from './useTopActions'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))

const device = { latitude: 23, longitude: 113 }
const center = { latitude: 22, longitude: 114, name: '' }

beforeEach(() => void vi.mocked(navigation.push).mockReset().mockResolvedValue())

function open({
  segment = 'nearby' as ContactMode,
  isDestination = false,
  isLocated = true,
  isMember = true,
} = {}) {
  const place = {
    center: ref(center),
    device: ref(isLocated ? device : undefined),
    companyPoint: ref(undefined),
    isDestination: ref(isDestination),
  }
  const switchTab = vi.fn()
  const toggleFullMap = vi.fn()
  const tab = { segment: ref(segment), place, switchTab, chooseDestination: vi.fn() }
  const trigger = useTopActions(tab as unknown as Parameters<typeof useTopActions>[0], {
    gate: (action) => isMember && action(),
    toggleFullMap,
  })
  return { trigger, switchTab, toggleFullMap }
}

it('takes a trembling tap for one, and another action at once', () => {
  vi.useFakeTimers()
  const { trigger, switchTab, toggleFullMap } = open()
  trigger('fullMap')
  vi.advanceTimersByTime(699)
  trigger('fullMap')
  expect(toggleFullMap).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1)
  trigger('fullMap')
  expect(toggleFullMap).toHaveBeenCalledTimes(2)
  trigger('private')
  trigger('nearby')
  expect(switchTab.mock.calls).toEqual([['private'], ['nearby']])
  vi.useRealTimers()
})

const members = '/pagesContacts/index/nearContacts/usersSearch'
const own = '/pagesSelfConnect/selfSearch/selfSearch'

it.each([
  ['members around the phone', {}, members, { lat: 23, lng: 113 }],
  ['members around a chosen place', { isDestination: true }, members, { lat: 22, lng: 114 }],
  ['members anywhere', { isLocated: false }, members, {}],
  ['own contacts around the middle of the map', { segment: 'private' as const }, own, { lat: 22, lng: 114 }],
])('searches %s', (_, state, path, query) => {
  open(state).trigger('peopleSearch')
  expect(navigation.push).toHaveBeenCalledWith(path, query)
})

it('lets only members search contacts of their own', () => {
  open({ segment: 'private', isMember: false }).trigger('peopleSearch')
  expect(navigation.push).not.toHaveBeenCalled()
})
