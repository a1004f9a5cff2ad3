import { feedback } from '@/services/feedback/feedback'
import { addressOf, type PostAddress } from '@/services/location/address'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { pickLocation } from '@/services/location/picker'
import { machineText } from '@/services/permissions/failures'
import type { ContactForm } from './contactForm'
import { mark } from './mark'

type ContactPlace = Pick<ContactForm, 'address_name' | keyof PostAddress>

/** Lets the member choose on a map where the contact is; nothing when they choose none, which has been explained. */
export async function choosePlace({
  latitude,
  longitude,
}: Pick<ContactPlace, 'latitude' | 'longitude'>): Promise<ContactPlace | undefined> {
  mark('.chooseLocation', '资料-选择位置')
  const start = isUsableCoordinate(latitude, longitude)
    ? { latitude: Number(latitude), longitude: Number(longitude) }
    : {}
  try {
    const picked = await pickLocation(start)
    mark('.chooseLocation.success', '资料-选择位置成功')
    return { address_name: picked.name, ...addressOf(picked) }
  } catch (error) {
    mark('.chooseLocation.fail', '资料-选择位置失败')
    if (!/cancel/i.test(machineText(error))) feedback.toast('位置选择失败，请检查定位权限')
    return undefined
  }
}
