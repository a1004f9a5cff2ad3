import type { ChainUser } from '@/services/chain/api'
import { openContactProfile } from '@/services/contacts/pages'
import { feedback } from '@/services/feedback/feedback'
import { openAddFriend } from '@/services/friends/openAddFriend'
import { isUsableCoordinate } from '@/services/location/coordinates'
import { openChat } from '@/services/openChat'
import { appMonitor } from '@/services/tracking/appMonitor'
import { firstPresent, toText, type Id } from '@/services/values/fields'
import { openLocation } from '@/shell/map/location'

export function report(operation: string, action: string): void {
  void appMonitor.markAction('linkIndex', `linkIndex.${operation}`, `人脉链路-${action}`)
}

export async function openProfile(userId: Id): Promise<void> {
  await openContactProfile({ userId }).catch((error) =>
    feedback.failure(error, '用户主页打开失败，请重试'),
  )
}

/** What one can do with a person of the chain. */
export const chainActions = {
  async profile({ user_id, user, id }: ChainUser): Promise<void> {
    await openProfile(firstPresent(user_id, user?.id, id) ?? '')
  },

  showCompany({ company }: ChainUser): void {
    report('openCompanyLocation', '点击查看公司位置')
    const { latitude, longitude, company_name, full_address } = company ?? {}
    if (!isUsableCoordinate(latitude, longitude)) return feedback.toast('位置信息无效')
    openLocation({
      latitude: Number(latitude),
      longitude: Number(longitude),
      name: toText(company_name),
      address: toText(full_address),
    })
  },

  async befriend(person: ChainUser): Promise<void> {
    report('handleAddFriend', '点击添加好友')
    await openAddFriend({ userId: firstPresent(person.user_id, person.user?.id, person.id), source: person })
  },

  async chat({ user_id, id }: ChainUser): Promise<void> {
    report('handleToChat', '点击聊天')
    await openChat({ userId: firstPresent(user_id, id) })
  },
}
