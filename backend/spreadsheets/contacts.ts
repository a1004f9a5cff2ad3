import { Refusal } from '../refusal'

/**
 * The columns of the spreadsheet that members fill in, and the field of a contact that each of them holds. Lists of
 * their own may have other titles for it.
 */
export const columns = [
  { title: '姓名', otherTitles: ['联系人', '名字'], field: 'name', isRequired: true, example: '林志远', width: 14 },
  {
    title: '联系电话',
    otherTitles: ['手机', '手机号', '手机号码', '电话'],
    field: 'contact_number',
    example: '13822001188',
    width: 18,
  },
  {
    title: '公司名称',
    otherTitles: ['公司', '单位'],
    field: 'company_name',
    example: '广州远航机电设备有限公司',
    width: 32,
  },
  { title: '公司职务', otherTitles: ['职务', '职位'], field: 'job_name', example: '销售总监', width: 16 },
  {
    title: '地址',
    otherTitles: ['公司地址', '单位地址', '详细地址'],
    field: 'address',
    isRequired: true,
    example: '广州市天河区建中路50号',
    width: 40,
  },
  { title: '经营范围', otherTitles: [], field: 'scope', example: '机电设备的销售与维修', width: 32 },
  { title: '笔记', otherTitles: ['备注'], field: 'remark', example: '展会上认识', width: 32 },
] as const

type Column = (typeof columns)[number]
type ContactRow = Partial<Record<Column['field'], string>>

const isRequired = (column: Column) => 'isRequired' in column
export const headerOf = (column: Column) => column.title + (isRequired(column) ? '（必填）' : '')

/** People keep or drop what the template adds to a title. */
const titleIn = (cell: string) => cell.replace(/[（(].*|[*\s]/g, '')

/** Where a row of titles has the column; -1 for nowhere. */
function placeIn(titles: string[], { title, otherTitles }: Column): number {
  return [title, ...otherTitles].map((name) => titles.indexOf(name)).find((place) => place >= 0) ?? -1
}

export interface ReadContact {
  /** As the spreadsheet counts its rows. */
  line: number
  row: ContactRow
}

/** The contacts below the titles, wherever these stand. */
export function contactsIn(rows: string[][]): ReadContact[] {
  const needed = columns.filter(isRequired)
  const titles = rows.map((row) => row.map(titleIn))
  const head = titles.findIndex((row) => needed.every((column) => placeIn(row, column) >= 0))
  if (head < 0) {
    const names = needed.map(({ title }) => `“${title}”`).join('和')
    throw new Refusal(`没有找到${names}列，请使用导入模版填写`)
  }
  const places = columns.flatMap((column) => {
    const place = placeIn(titles[head]!, column)
    return place < 0 ? [] : [{ field: column.field, place }]
  })
  const read = rows.map((cells, index) => ({
    line: index + 1,
    row: Object.fromEntries(places.map(({ field, place }) => [field, cells[place] ?? ''])) as ContactRow,
  }))
  return read.slice(head + 1).filter(({ row }) => Object.values(row).some(Boolean))
}

/** What keeps a row out of the book. */
export function faultOf(row: ContactRow): string | undefined {
  const missing = columns.find((column) => isRequired(column) && !row[column.field])
  if (missing) return `${missing.title}不能为空`
  // So spreadsheets save long numbers as text: the last digits are lost.
  return /^\d\.\d+E\+\d+$/i.test(row.contact_number ?? '') ? '联系电话不完整，请将该列设为文本格式' : undefined
}
