/*
 * Lists the kinds of keyword with their labels and server types, and leads a suggested row back to
 * its entry in that list.
 */
import type { KeywordRecord } from '@/services/people/records'

/** What a keyword is looked for in, and the server's names of it. */
interface KeywordType {
  /** Empty for everything. */
  key: string
  label: string
  types: readonly string[]
}

/**
 * Builds the server's type names: places('region', 'city') gives ['region_city'].
 */
const places = (name: string, ...levels: string[]) => levels.map((level) => `${name}_${level}`)

export const contactKeywordTypes: readonly KeywordType[] = [
  { key: '', label: '全部', types: [] },
  { key: 'name', label: '姓名', types: ['name_user'] },
  {
    key: 'company',
    label: '公司',
    types: ['name_company', ...places('region', 'province', 'city', 'area', 'address')],
  },
  { key: 'hometown', label: '家乡', types: places('hometown', 'province', 'city', 'area', 'village') },
  {
    key: 'school',
    label: '教育',
    types: places('school', 'university', 'high', 'junior', 'primary', 'kindergarten', 'other'),
  },
  { key: 'work', label: '工作', types: ['work_industry', 'work_job'] },
  { key: 'other', label: '其他', types: ['tag_hobby', 'tag_identity'] },
]

/** Where a suggested keyword was found. */
export function findKeywordType({ group, type }: KeywordRecord): KeywordType | undefined {
  // A group that matches no key gives undefined, even if the type would fit. The entry for
  // everything is never found, as its key and its types are empty.
  return contactKeywordTypes.find(({ key, types }) =>
    group ? key === group : types.includes(type ?? ''),
  )
}
