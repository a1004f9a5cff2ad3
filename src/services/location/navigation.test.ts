import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { openLocation } from '@/shell/map/location'
import { openCompanyLocation } from './navigation'

vi.mock('@/shell/map/location', () => ({ openLocation: vi.fn() }))

beforeEach(() => {
  for (const level of ['log', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  vi.mocked(openLocation).mockClear()
})

it.each([
  [
    { latitude: '23.12345678', longitude: '113.2', company_name: '云帆', full_address: '广州市越秀区' },
    { latitude: 23.123457, longitude: 113.2, name: '云帆', address: '广州市越秀区' },
  ],
  [{ lat: 0, lng: 114 }, { latitude: 0, longitude: 114, name: '', address: '' }],
])('shows where %o is', (company, place) => {
  openCompanyLocation(company)
  expect(openLocation).toHaveBeenCalledWith(place)
})

it.each([[{}], [{ latitude: 0, longitude: 0 }], [{ latitude: 91, longitude: 1 }], [{ latitude: '', longitude: 1 }]])(
  'says that %o has no place',
  (company) => {
    const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
    openCompanyLocation(company)
    expect(toast).toHaveBeenCalledWith('该公司暂未提供有效位置，请重新选择公司地址')
    expect(openLocation).not.toHaveBeenCalled()
  },
)
