import type { Fields, Numeric } from '@/services/values/fields'

const accountKinds = ['', '活动', '商机', '学习', '部落', '普通']

/** What an account of the platform calls itself. */
export function officialName({ type }: Fields<{ type: Numeric }>): string {
  return `Tavlo${accountKinds[Number(type)] ?? ''}官方账号`
}
