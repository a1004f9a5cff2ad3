import { appMonitor } from '@/services/tracking/appMonitor'

export const markChatAction = (name: string, action: string) =>
  void appMonitor.markAction('appChat', `appChat.${name}`, `聊天-${action}`)
