import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { pickLocation } from '@/services/location/picker'
import { ShellError } from '@/shell/errors'
import { choosePlace } from './choosePlace'

vi.mock('@/services/location/picker')
vi.mock('@/services/tracking/appMonitor')

const nowhere = { longitude: '0.00000000000000', latitude: '0.00000000000000' }
const street = { name: '太古仓码头', address: '广东省广州市海珠区革新路124号', latitude: 23.1, longitude: 113.2 }
const place = {
  address_name: '太古仓码头',
  province: '广东省',
  city: '广州市',
  area: '海珠区',
  address: '革新路124号',
  latitude: '23.1',
  longitude: '113.2',
}

beforeEach(() => void vi.mocked(pickLocation).mockReset().mockResolvedValue(street))

it('begins where the contact was, if that is known', async () => {
  await expect(choosePlace(nowhere)).resolves.toEqual(place)
  expect(pickLocation).toHaveBeenLastCalledWith({})
  await choosePlace(place)
  expect(pickLocation).toHaveBeenLastCalledWith({ latitude: 23.1, longitude: 113.2 })
})

it.each([
  ['chooseLocation:fail Cancel', []],
  ['chooseLocation:fail 位置选择页打开失败', [['位置选择失败，请检查定位权限']]],
])('tells of "%s": %j', async (errMsg, told) => {
  const tell = vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.mocked(pickLocation).mockRejectedValue(new ShellError(errMsg))
  await expect(choosePlace(place)).resolves.toBeUndefined()
  expect(tell.mock.calls).toEqual(told)
})
