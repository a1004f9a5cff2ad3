export const messageFilters = [
  { label: '全部', key: 'all' },
  { label: '好友', key: 'friend' },
  { label: '系统', key: 'system' },
  { label: '未读', key: 'unread' },
] as const

export type MessageFilter = (typeof messageFilters)[number]['key']
