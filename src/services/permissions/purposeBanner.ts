import { computed, reactive } from 'vue'
import { on } from '@/shell/events'
import { isAndroid } from './system'

interface Purpose {
  title: string
  purpose: string
}

const location: Purpose = {
  title: '位置权限',
  purpose: '用于地图选点、导航以及查看附近人脉等位置相关功能。',
}
const readFiles: Purpose = {
  title: '相册与文件读取权限',
  purpose: '用于选择照片、视频或文件，上传头像、发布内容及发送聊天附件。',
}
const anyOther: Purpose = {
  title: '权限申请',
  purpose: '用于完成您当前使用的功能，请根据系统授权窗口列出的权限选择允许或拒绝。',
}

/** By Android's names without their prefix. */
const permissionPurposes: Readonly<Record<string, Purpose>> = {
  CAMERA: {
    title: '相机权限',
    purpose: '用于拍摄照片和视频、识别名片，以及扫码添加好友和活动签到。',
  },
  RECORD_AUDIO: {
    title: '麦克风权限',
    purpose: '用于录制并发送语音消息，以及拍摄带声音的视频。',
  },
  ACCESS_FINE_LOCATION: location,
  ACCESS_COARSE_LOCATION: location,
  READ_EXTERNAL_STORAGE: readFiles,
  READ_MEDIA_IMAGES: readFiles,
  READ_MEDIA_VIDEO: readFiles,
  READ_MEDIA_VISUAL_USER_SELECTED: readFiles,
  WRITE_EXTERNAL_STORAGE: {
    title: '存储写入权限',
    purpose: '用于将您选择的图片、视频和名片等内容保存到本机。',
  },
  CALL_PHONE: { title: '拨打电话权限', purpose: '用于在您点击拨打电话时联系对方。' },
  POST_NOTIFICATIONS: {
    title: '通知权限',
    purpose: '用于展示聊天消息、好友申请及业务处理结果等通知。',
  },
  READ_CONTACTS: {
    title: '通讯录权限',
    purpose: '用于您主动使用联系人功能时查找和添加好友、分享联系人。',
  },
  READ_PHONE_STATE: {
    title: '设备信息权限',
    purpose: '用于设备识别及故障排查，帮助定位设备兼容性问题。',
  },
}

/** What the system is asking for now. */
const pending = reactive(new Set<string>())
let isWatching = false

/** One line for each purpose that the open prompt of the system stands for. */
export const pendingPurposes = computed(() => {
  const purposes = [...pending].map(
    (id) => permissionPurposes[id.replace('android.permission.', '')] ?? anyOther,
  )
  return [...new Set(purposes)].map(({ title, purpose }) => `${title}：${purpose}`)
})

/** On Android the app says what a permission is for while the system asks. Acts once; true when it has. */
export function watchPermissionRequests(): boolean {
  if (isWatching || !isAndroid()) return isWatching
  isWatching = true
  on('permissions.asking', (ids) => ids.forEach((id) => pending.add(id)))
  on('permissions.asked', (ids) => ids.forEach((id) => pending.delete(id)))
  return true
}
