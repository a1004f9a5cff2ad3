import { deviceInfo } from '@/shell/device'

export function isAndroid(): boolean {
  return deviceInfo().osName === 'Android'
}

export function isIos(): boolean {
  return deviceInfo().osName === 'ios'
}
