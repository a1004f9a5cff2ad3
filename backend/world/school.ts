/** The kinds of schools, as members choose among them. */
export const schoolTypes = {
  university: '大学',
  high: '高中',
  junior: '初中',
  primary: '小学',
  kindergarten: '幼儿园',
  other: '其他',
} as const

export type SchoolType = keyof typeof schoolTypes

export interface School {
  id: number
  school_name: string
  logo: string
  type: SchoolType
}
