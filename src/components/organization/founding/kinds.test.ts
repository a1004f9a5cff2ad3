import { expect, it } from 'vitest'
import type { FoundingForm } from '@/services/organizations/founding'
import { missingIn } from './kinds'

/** Every field has the same text, but for the number. */
const written = new Proxy({} as FoundingForm, {
  get: (_, field) => (field === 'user_mobile' ? '13800200001' : '有'),
})

it.each<['branch' | 'commerce', Partial<FoundingForm>, string | undefined]>([
  ['branch', {}, undefined],
  ['commerce', {}, undefined],
  ['branch', { title: '  ', user_name: '' }, '请输入分会名称'],
  ['branch', { user_mobile: '23800200001', desc: '' }, '请输入分会简介'],
  ['branch', { user_mobile: '1380020000', user_icon: '' }, '请输入正确的手机号码'],
  ['branch', { user_mobile: ' 13800200001 ', audit_desc: '' }, '请输入申请理由'],
  ['commerce', { audit_desc: '' }, undefined],
  ['commerce', { show_desc: '' }, '请输入短简介'],
])('tells a founder of a %s without %o what is missing first', (kind, changes, missing) => {
  const form = new Proxy(written, { get: (all, field: keyof FoundingForm) => changes[field] ?? all[field] })
  expect(missingIn(kind, form)?.[1]).toBe(missing)
})
