import { storage } from '@/services/storage'
import { authApi } from './api'

export function isMobile(text: string): boolean {
  return /^1\d{10}$/.test(text)
}

/** Sends a code for signing in, with the text for members or for those who are none yet. */
export async function sendSignInCode(mobile: string): Promise<void> {
  const { data } = await authApi.checkUser(mobile)
  await authApi.sendCode(mobile, Number(data?.user_exists) === 1 ? 1 : 3)
}

const mobileKey = 'loginMobile'

/** The number that signed in last; the forms offer it again. */
export function lastMobile(): string {
  return String(storage.get(mobileKey, ''))
}

export function rememberMobile(mobile: string): void {
  try {
    storage.set(mobileKey, mobile)
  } catch {
    // The member types it again next time.
  }
}
