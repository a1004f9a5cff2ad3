import { expect, it } from 'vitest'
import { emit } from '@/shell/events'
import { setPhone } from '@/shell/phone'
import { pendingPurposes, watchPermissionRequests } from './purposeBanner'

const ids = (...names: string[]) => names.map((name) => `android.permission.${name}`)
const titles = () => pendingPurposes.value.map((line) => line.split('：')[0])

it('tells each purpose once while Android asks', () => {
  setPhone({ os: 'ios' })
  expect(watchPermissionRequests()).toBe(false)
  setPhone({ os: 'Android' })
  expect([watchPermissionRequests(), watchPermissionRequests()]).toEqual([true, true])

  emit('permissions.asking', ids('ACCESS_FINE_LOCATION', 'CAMERA', 'ACCESS_COARSE_LOCATION', 'NFC'))
  expect(titles()).toEqual(['位置权限', '相机权限', '权限申请'])
  emit('permissions.asked', ids('ACCESS_FINE_LOCATION', 'CAMERA', 'NFC'))
  expect(titles()).toEqual(['位置权限'])
  emit('permissions.asked', ids('ACCESS_COARSE_LOCATION'))
  expect(titles()).toEqual([])
})
