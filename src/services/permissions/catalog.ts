export interface PermissionCatalogEntry {
  /** What Android calls it; one that is granted is enough. */
  androidPermissionIds: readonly string[]
  title: string
  /** The function that needs it. */
  funName?: string
  /** What the app uses it for. */
  content: string
}

export type PermissionKey =
  | 'camera'
  | 'microphone'
  | 'storage_write'
  | 'album'
  | 'media'
  | 'location'
  | 'phone'

export const permissionCatalog: Readonly<Record<PermissionKey, PermissionCatalogEntry>> = {
  camera: {
    androidPermissionIds: ['android.permission.CAMERA'],
    title: '相机权限',
    funName: '相机功能',
    content: '用于在发布动态、反馈建议时候拍摄照片、视频和扫码添加好友和活动签到等场景',
  },
  microphone: {
    androidPermissionIds: ['android.permission.RECORD_AUDIO'],
    title: '麦克风权限',
    funName: '录音功能',
    content: '用于录制并发送语音消息，以及语音输入。',
  },
  storage_write: {
    androidPermissionIds: ['android.permission.WRITE_EXTERNAL_STORAGE'],
    title: '存储权限',
    funName: '保存功能',
    content: '用于将您选择的图片、视频和名片等内容保存到本机。',
  },
  album: {
    androidPermissionIds: [],
    title: '相册权限',
    content: '用于选择或保存照片、视频，上传头像、发布内容及发送聊天附件。',
  },
  media: {
    androidPermissionIds: [],
    title: '媒体访问权限',
    content: '用于拍摄、录制或选择照片和视频，请开启当前操作对应的相机、麦克风或相册权限。',
  },
  location: {
    androidPermissionIds: [
      'android.permission.ACCESS_COARSE_LOCATION',
      'android.permission.ACCESS_FINE_LOCATION',
    ],
    title: '位置权限',
    funName: '定位功能',
    content:
      '用于获取当前位置信息，提供地图导航、从地图中选取当前位置、查看附近老板、附近人脉等应用场景',
  },
  phone: {
    androidPermissionIds: ['android.permission.CALL_PHONE'],
    title: '拨打电话权限',
    funName: '拨打电话功能',
    content: '用于在你点击拨打电话时，通过手机联系对方。请在系统设置中允许电话权限。',
  },
}
