/*
 * Sorts the notice types into four named groups, and finds the group of a type by searching one
 * fixed table.
 */
import { toText } from '@/services/values/fields'

export interface NoticeCategory {
  id: 'system' | 'tavlo' | 'friend' | 'branch'
  name: string
  icon: string
  /** Types of its summary rows in the unread list. */
  types: readonly string[]
  /** Types of its notices. */
  noticeTypes: readonly number[]
  /** By which the notice page is opened. */
  entryType: number
}

/**
 * A notice type stands in one category only: the unread counts of all categories are added up, so
 * a type listed twice would count twice.
 */
export const noticeCategories: readonly NoticeCategory[] = [
  {
    id: 'system',
    name: '系统消息',
    icon: '/static/newapp/msg-sys.png',
    types: ['0', '1', '8', '9', 'system'],
    noticeTypes: [0, 1, 8, 9],
    entryType: 1,
  },
  {
    id: 'tavlo',
    name: 'Tavlo消息',
    icon: '/static/newapp/msg-tavlo.png',
    types: ['2', '3', '6', 'tavlo'],
    noticeTypes: [2, 3, 6],
    entryType: 2,
  },
  {
    id: 'friend',
    name: '好友消息',
    icon: '/static/newapp/msg-friend.png',
    types: ['4', 'friend'],
    noticeTypes: [4],
    entryType: 4,
  },
  {
    id: 'branch',
    name: '分会消息',
    icon: '/static/newapp/msg-sys.png',
    types: ['7', 'branch'],
    noticeTypes: [7],
    entryType: 7,
  },
]

export function noticeCategoryOf(type: unknown): NoticeCategory | undefined {
  // Number('') is 0, which is a system type, so blank text has to be turned away first. '7' finds
  // the branch category; 'friend' becomes NaN and finds none.
  if (toText(type).trim() === '') return undefined
  return noticeCategories.find(({ noticeTypes }) => noticeTypes.includes(Number(type)))
}

export function noticeTypesOf(type: unknown): readonly number[] {
  return noticeCategoryOf(type)?.noticeTypes ?? []
}
