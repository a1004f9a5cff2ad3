import { feedback } from '@/services/feedback/feedback'
import { firstPresent, toText, type Fields, type Numeric } from '@/services/values/fields'
import { openLocation } from '@/shell/map/location'
import { parseCoordinate } from './coordinates'

type CompanyPosition = Fields<
  Record<'latitude' | 'longitude' | 'lat' | 'lng', Numeric> &
    Record<'company_name' | 'address' | 'full_address', string>
>

const toSixDecimals = (degrees: number) => Number(degrees.toFixed(6))

/** Shows where a company is, with the way there. */
export function openCompanyLocation(company: CompanyPosition = {}): void {
  const tag = '[location.openCompany]'
  const point = parseCoordinate(company)
  if (!point || (point.latitude === 0 && point.longitude === 0)) {
    const { latitude, longitude } = company
    console.warn(`${tag} 无效坐标`, { latitude, longitude })
    return feedback.toast('该公司暂未提供有效位置，请重新选择公司地址')
  }
  const location = {
    latitude: toSixDecimals(point.latitude),
    longitude: toSixDecimals(point.longitude),
    name: toText(company.company_name),
    address: toText(firstPresent(company.address, company.full_address)),
  }
  console.log(`${tag} 打开导航`, location)
  openLocation(location)
}
