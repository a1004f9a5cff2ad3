import { openMallMiniProgram } from '@/services/mall'
import { myCardPath, navigation, homePath } from '@/services/navigation'
import { openCertification } from '@/services/profile/certification'
import { newFriendPath } from '@/services/push/noticeTarget'
import type { PagePath } from '@/services/routes'
import { loadAhead } from '@/shell/media/image'

export interface MineMenuEntry {
  key: string
  label: string
  icon: string
  action: 'navigate' | 'certification' | 'my' | 'wx'
  /** What "navigate" opens. */
  path?: PagePath
  /** Guests may use it too. */
  public?: boolean
}

const picture = (name: string) => `/static/ver7/${name}@2x.png`
const page = (key: string, label: string, icon: string, path: PagePath): MineMenuEntry => ({
  key,
  label,
  icon: picture(icon),
  action: 'navigate',
  path,
})

export const menu: readonly MineMenuEntry[] = [
  page('card', '我的名片', 'view-card', myCardPath),
  { key: 'mall', label: 'Tavlo商城', icon: picture('tavlo-mall'), action: 'wx' },
  page('recommend', '我的引荐', 'my-referral', '/pagesUser/prove/prove'),
  { key: 'certification', label: '身份认证', icon: picture('identity-cert'), action: 'certification' },
  page('medal', '我的勋章', 'my-medal', '/pagesHome/honor/honor'),
  page('relation', '人脉链路', 'connect-chain', '/pagesLink/index/index'),
  { key: 'contacts', label: '人脉圈', icon: picture('contacts-circle'), action: 'my' },
  page('branch', '我的分会', 'my-branch', '/pagesBranch/index/myBranch'),
  page('business', '商机', 'business', '/pagesContacts/index/demand/demand'),
  page('newFriend', '新好友', 'new-friend', newFriendPath),
  page('settings', '设置中心', 'settings', '/pagesUser/set/index'),
  { ...page('feedback', '意见反馈', 'feedback', '/pagesUser/feedback/feedback'), public: true },
]

loadAhead(menu.map(({ icon }) => icon))

export function openEntry({ action, path = homePath }: MineMenuEntry): Promise<unknown> {
  if (action === 'certification') return openCertification()
  if (action === 'wx') return openMallMiniProgram()
  return navigation.push(action === 'my' ? '/pagesHome/index/my?id=&user_type=1' : path)
}
