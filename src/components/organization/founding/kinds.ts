import type { FieldFault } from '@/composables/useFieldFault'
import { isMobile } from '@/services/auth/smsCode'
import { addressOf } from '@/services/location/address'
import type { PickedLocation } from '@/services/location/picker'
import {
  submitBranchApplication,
  submitCommerceApplication,
  type FoundingForm,
} from '@/services/organizations/founding'

/** What differs between founding a branch and founding a chamber of commerce. */

type Field = keyof FoundingForm
export type PictureField = 'user_icon' | 'background_icon'

type FoundingRow =
  | { control: 'picture'; field: PictureField; label: string }
  | {
      /** A text field when left out. */
      control?: 'company' | 'region' | 'place'
      field: Field
      label: string
      placeholder?: string
      inputmode?: 'numeric'
      maxlength?: number
      multiline?: boolean
      counted?: boolean
    }

/** What must be there, in the order in which members are told; any text will do, unless `isRight` says more. */
type Question = readonly [field: Field, missing: string, isRight?: (text: string) => boolean]

interface FoundingKind {
  /** Names the page in records of what members do. */
  name: string
  noun: string
  cards: readonly (readonly FoundingRow[])[]
  questions: readonly Question[]
  /** The numbers of its controls in these records. */
  ordinals: Record<'region' | 'place' | PictureField, number>
  /** What is noted of a place beside its whole address. */
  addressAt: (place: PickedLocation) => string
  submit: (form: FoundingForm) => Promise<void>
}

const mobile = { field: 'user_mobile', inputmode: 'numeric', maxlength: 11 } as const
const region = { field: 'province_id', label: '地区', control: 'region' } as const
const place = { field: 'full_address', control: 'place', placeholder: '街道、门牌号' } as const
const company = { field: 'company_name', control: 'company', placeholder: '请填写会长公司名称' } as const
const job = { field: 'user_job', label: '职务', placeholder: '请输入职务' } as const
const president = { field: 'user_icon', label: '会长图片', control: 'picture' } as const

const rightMobile: Question = ['user_mobile', '请输入正确的手机号码', isMobile]

export const foundingKinds: Record<'branch' | 'commerce', FoundingKind> = {
  branch: {
    name: 'creationBranch',
    noun: '分会',
    cards: [
      [
        president,
        { field: 'title', label: '分会名称', placeholder: '请输入分会名称' },
        { field: 'background_icon', label: '分会背景图', control: 'picture' },
      ],
      [
        { field: 'user_name', label: '姓名', placeholder: '请填写姓名' },
        { ...company, label: '公司名称' },
        { ...mobile, label: '分会联系电话', placeholder: '请输入分会联系电话号码' },
        job,
      ],
      [region, { ...place, label: '分会详细地址' }],
      [
        { field: 'desc', label: '分会简介', placeholder: '请输入分会简介', multiline: true, maxlength: 2000 },
        { field: 'audit_desc', label: '申请理由', placeholder: '请输入申请理由', multiline: true, maxlength: 500 },
      ],
    ],
    questions: [
      ['title', '请输入分会名称'],
      ['user_name', '请输入会长姓名'],
      ['company_name', '请输入公司名称'],
      ['user_mobile', '请输入联系电话'],
      ['user_job', '请输入职务'],
      ['province_id', '请选择地区'],
      ['full_address', '请选择详细地址'],
      ['audit_desc', '请输入申请理由'],
      ['desc', '请输入分会简介'],
      rightMobile,
      ['user_icon', '请选择会长图片'],
      ['background_icon', '请选择分会背景图'],
    ],
    ordinals: { user_icon: 1, background_icon: 2, region: 5, place: 6 },
    addressAt: ({ name }) => name,
    submit: submitBranchApplication,
  },
  commerce: {
    name: 'creationCommerce',
    noun: '商会',
    cards: [
      [
        { field: 'title', label: '商会名称', placeholder: '请输入商会名称' },
        { ...mobile, label: '商会联系电话', placeholder: '请输入您的电话号码' },
        region,
        { ...place, label: '商会协会地址' },
      ],
      [
        president,
        { field: 'user_name', label: '会长姓名', placeholder: '请填写会长姓名' },
        { ...company, label: '会长公司名称' },
        job,
      ],
      [
        { field: 'background_icon', label: '会徽/大合照', control: 'picture' },
        { field: 'desc', label: '商会简介', placeholder: '展示在商户详情页', multiline: true },
        {
          field: 'show_desc',
          label: '短简介',
          placeholder: '100字以内，显示在商户列表页',
          multiline: true,
          maxlength: 100,
          counted: true,
        },
        { field: 'audit_desc', label: '申请理由', placeholder: '请输入申请理由', multiline: true },
      ],
    ],
    questions: [
      ['title', '请输入商会名称'],
      ['user_mobile', '请输入商会联系电话'],
      ['province_id', '请选择地区'],
      ['full_address', '请选择详细地址'],
      ['user_name', '请输入会长姓名'],
      ['company_name', '请输入会长公司名称'],
      ['user_job', '请输入职务'],
      ['desc', '请输入商会简介'],
      ['show_desc', '请输入短简介'],
      rightMobile,
      ['user_icon', '请选择会长图片'],
      ['background_icon', '请选择会徽/大合照'],
    ],
    ordinals: { region: 1, place: 2, user_icon: 3, background_icon: 6 },
    addressAt: (place) => addressOf(place).address,
    submit: submitCommerceApplication,
  },
}

/** What keeps the application from being sent. */
export const missingIn = (kind: keyof typeof foundingKinds, form: FoundingForm): FieldFault<FoundingForm> | undefined =>
  foundingKinds[kind].questions.find(([field, , isRight = Boolean]) => !isRight(form[field].trim()))
