import writeSpreadsheet from 'write-excel-file/node'
import { columns, headerOf } from './contacts'

/** The spreadsheet that members fill in, with an example on a sheet of its own. */
export function contactTemplate(): Promise<Buffer> {
  const head = columns.map((column) => ({
    value: headerOf(column),
    fontWeight: 'bold' as const,
    backgroundColor: '#E8F0FF',
  }))
  const look = { columns: columns.map(({ width }) => ({ width })), stickyRowsCount: 1 }
  return writeSpreadsheet([
    { ...look, sheet: '人脉', data: [head] },
    { ...look, sheet: '填写示例', data: [head, columns.map(({ example }) => example)] },
  ]).toBuffer()
}
