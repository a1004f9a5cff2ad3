import { toText, type Fields, type Numeric } from '@/services/values/fields'

const accountKinds: Partial<Record<string, string>> = {
  1: '活动',
  2: '商机',
  3: '学习',
  4: '部落',
  5: '普通',
}

/** What an account of the platform calls itself. */
export function officialName({ type }: Fields<{ type: Numeric }>): string {
  return `Tavlo${accountKinds[toText(type)] ?? ''}官方账号`
}
