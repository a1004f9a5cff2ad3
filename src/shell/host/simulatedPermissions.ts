/*
 * Plays the phone's permission dialogs and settings pages through prompts. Answers go into the
 * shared `phone` state, where `openPermissionSettings` finds what was refused earlier.
 */
import { ShellError } from '../errors'
import type { Permission, PermissionState } from '../permissions'
import { phone, setPhone } from '../phone'
import { askSystemPrompt } from './systemPrompt'

const names: Record<Permission, string> = {
  camera: '拍摄照片和录制视频',
  microphone: '录制音频',
  location: '获取此设备的位置信息',
  album: '访问照片和视频',
  storage: '访问文件',
  calls: '拨打电话',
}

/** An iPhone asks only once; on the others the member decides whether the app may ask again. */
export async function promptForPermission(permission: Permission): Promise<PermissionState> {
  const state = await askSystemPrompt({
    title: `允许“Tavlo”${names[permission]}吗？`,
    answers:
      phone.os === 'ios'
        ? { granted: '允许', refused: '不允许' }
        : { granted: '允许', refused: '拒绝', blocked: '拒绝且不再询问' },
  })
  // Stored before it is returned, so that the settings page can offer it again.
  setPhone({ [permission]: state })
  return state
}

/** What the browser itself refuses is out of reach. */
export async function openPermissionSettings(): Promise<void> {
  // A permission that was never asked for has no state and is left out: with the camera blocked
  // and the album unset, only the camera is listed.
  const refused = (Object.keys(names) as Permission[]).filter(
    (permission) => phone[permission] && phone[permission] !== 'granted',
  )
  if (!refused.length) throw new ShellError('openAppAuthorizeSetting:fail not supported', '请在系统设置中打开权限')
  const choice = await askSystemPrompt({
    title: '系统设置：应用权限',
    text: refused.map((permission) => `${names[permission]}：已拒绝`).join('\n'),
    answers: { allow: '全部允许', leave: '返回' },
  })
  // Grants all listed permissions at once; "leave" changes nothing.
  if (choice === 'allow') setPhone(Object.fromEntries(refused.map((name) => [name, 'granted'])))
}

export async function openLocationSettings(): Promise<void> {
  const locationServices = await askSystemPrompt({
    title: '系统设置：位置信息',
    answers: { on: '开启', off: '保持关闭' },
  })
  // Location services are kept apart from the app's own `location` permission, which stays as it
  // was.
  setPhone({ locationServices })
}
