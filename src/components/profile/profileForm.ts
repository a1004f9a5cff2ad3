import type { CompanyPlace, ProfileForm } from '@/services/profile/fields'
import { hasValidJob } from '@/services/profile/jobs'

export const longestName = 6

export function nameFault(name: string): string | undefined {
  const { length } = name.trim()
  if (!length) return '请输入姓名'
  return length > longestName ? '姓名最多6个字符' : undefined
}

/** What the member is asked for first. */
export function firstFault(form: ProfileForm, mobile: unknown): string | undefined {
  const faults = [
    !form.icon && '请选择头像',
    nameFault(form.name),
    !mobile && '请输入联系号码',
    !form.home.province && '请选择家乡',
    !form.company_name && '请输入单位名称',
    !form.place.address && '请选择单位地址',
    !hasValidJob(form.job) && '请选择或输入职务',
  ]
  return faults.find((fault) => typeof fault === 'string')
}

/** The address after those names of its region that it doesn't begin with itself. */
export function addressLabel({ address, province, city, area }: CompanyPlace): string {
  if (!address) return ''
  const names = [...new Set([province, city, area])].filter((name): name is string => Boolean(name) && name !== '市辖区')
  const own = names.findIndex((name) => address.startsWith(name))
  return names.slice(0, own < 0 ? undefined : own).join('') + address
}
