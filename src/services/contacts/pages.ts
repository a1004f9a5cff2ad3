import { feedback } from '@/services/feedback/feedback'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { navigation } from '@/services/navigation'
import { storage, storageKeys } from '@/services/storage'
import type { ContactCardView, ContactMode } from './records'

/** The member's own notes on a private contact, or a member's personal page. */
export async function openContactProfile(
  { id, userId, userType }: Partial<Pick<ContactCardView, 'id' | 'userId' | 'userType'>>,
  mode: ContactMode = 'nearby',
): Promise<void> {
  if (mode === 'private') return navigation.push('/pagesSelfConnect/selfDetail/selfDetail', { id })
  return navigation.push('/pagesHome/index/my', { id: userId, user_type: userType === 2 ? 2 : 1 })
}

/** The map of the people around a contact. */
export async function openNearbyAround({
  latitude,
  longitude,
  name,
}: Pick<ContactCardView, 'latitude' | 'longitude' | 'name'>): Promise<void> {
  if (!isUsableCoordinate(latitude, longitude)) {
    return feedback.toast('该联系人位置信息异常，无法查看周边')
  }
  return navigation.push('/pagesSelfConnect/nearAroundMap/index', { longitude, latitude, name })
}

/** The connections tab with the member's own contacts. */
export function openPrivateMap(): Promise<void> {
  try {
    storage.set(storageKeys.connectMapTab, 'private')
  } catch {
    // On a phone without room the tab opens as it was left.
  }
  return navigation.switchTab('/pages/connect/index')
}
