import { ref } from 'vue'
import { imService } from '@/services/im'
import { navigation } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import { closeOnBackPress } from '@/shell/pages/backPress'
import { markMessages } from './markMessages'

async function createGroup(): Promise<void> {
  if ((await imService.createGroup()) !== null) return
  const error = imService.state.error ?? new Error('创建群聊页面打开失败')
  appMonitor.reportError(error, { page: 'pages/message/index', operation: 'openCreateGroup' })
}

export const plusMenuItems = [
  { text: '创建群聊', key: 'createGroup', open: createGroup },
  { text: '我的好友', key: 'myFriend', open: () => navigation.push('/pagesContacts/index/myFriend/friendList') },
  { text: '我的二维码', key: 'myCode', open: () => navigation.push('/pagesUser/code/myCode', { mode: 'friend' }) },
] as const

/** The menu of the plus button; a guest signs in first. */
export function usePlusMenu(gate: (action: () => unknown) => unknown) {
  const menuOpen = ref(false)

  function closeMenu(): void {
    menuOpen.value = false
  }
  const toggleMenu = () => void (menuOpen.value = !menuOpen.value)

  function openMenuItem({ text, key, open }: (typeof plusMenuItems)[number]): unknown {
    closeMenu()
    markMessages(key, text)
    return gate(open)
  }

  closeOnBackPress(() => menuOpen.value, closeMenu)

  return { menuOpen, closeMenu, toggleMenu, openMenuItem }
}
