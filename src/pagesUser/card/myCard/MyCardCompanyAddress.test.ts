import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pickLocation, type PickedLocation } from '@/services/location/picker'
import MyCardCompanyAddress from './MyCardCompanyAddress.vue'

vi.mock('@/services/location/picker')
vi.mock('@/services/tracking/autoTrack')

const point = { longitude: 113.5, latitude: 23 }
const pointTexts = { longitude: '113.5', latitude: '23' }

function open() {
  let answer = (_: Partial<PickedLocation>) => {}
  vi.mocked(pickLocation).mockReset().mockReturnValue(new Promise((resolve) => (answer = resolve as typeof answer)))
  const wrapper = mount(MyCardCompanyAddress, { props: { mapOnly: true } })
  const pick = (place: Partial<PickedLocation>) => (answer(place), flushPromises())
  return { wrapper, pick, tap: () => wrapper.get('.field').trigger('click') }
}

it.each([
  [{ address: '华夏路32号', name: '高德置地' }, '华夏路32号'],
  [{ address: '', name: '高德置地' }, '高德置地'],
  [{ address: '', name: '' }, undefined],
])('tells of the place %j, which is picked once', async (place, address) => {
  const { wrapper, pick, tap } = open()
  await tap()
  await tap()
  await pick({ ...place, ...point })
  expect(pickLocation).toHaveBeenCalledOnce()
  expect(wrapper.emitted('update:modelValue')).toEqual(address && [[address]])
  expect(wrapper.emitted('select')).toEqual([[{ ...(address && { address }), ...pointTexts }]])
})

it('takes no place that comes too late, and opens no map then', async () => {
  const { wrapper, pick, tap } = open()
  await tap()
  await wrapper.setProps({ disabled: true })
  await pick({ address: '华夏路32号', ...point })
  await tap()
  expect(wrapper.emitted()).not.toHaveProperty('select')
  expect(pickLocation).toHaveBeenCalledOnce()
})
