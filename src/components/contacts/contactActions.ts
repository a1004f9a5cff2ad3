const icon = (name: string) => `/static/newapp/btn-icon/${name}.png`

/** What members can do with somebody nearby. */
export const nearbyActions = {
  around: { key: 'around', label: '查看周边', icon: icon('icon-around') },
  hi: { key: 'hi', label: '打招呼', icon: icon('icon-hi@2x_1') },
  collect: { key: 'collect', label: '存入私脉', icon: icon('icon-my-connect@2x_1') },
  copied: { key: 'copied', label: '已存私脉', icon: icon('icon-my-connect_add') },
} as const

/** What members can do with the people in their own book. */
export const privateActions = [
  { key: 'around', label: '查看周边', icon: icon('icon-around') },
  { key: 'phone', label: '拨打电话', icon: icon('icon-call') },
  { key: 'location', label: '导航', icon: icon('icon-open-loc') },
  { key: 'share', label: '分享', icon: icon('icon-shaare@2x_1') },
  { key: 'delete', label: '删除', icon: icon('icon-del') },
] as const
