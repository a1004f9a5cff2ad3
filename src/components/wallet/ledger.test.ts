import { expect, it } from 'vitest'
import { maskWalletName, toLedgerEntry } from './ledger'

it.each([
  ['王', '王'],
  ['王明', '王*'],
  ['  王小明 ', '王*明'],
  ['欧阳小明', '欧**明'],
  ['阿布都热合曼·买买提', '阿***提'],
  ['𠮷野家', '𠮷*家'],
  ['  ', ''],
])('shows the name "%s" as "%s"', (name, masked) => {
  expect(maskWalletName(name)).toBe(masked)
})

it.each([
  [
    { name: '参加活动', type: '1', amount: 30, updated_at: '2026-03-02 08:30:59', created_at: '2026-03-01', status: '0' },
    { name: '参加活动', sign: '+', amount: '30', time: '2026-03-02 08:30', isBooked: false },
  ],
  [
    { name: '', remark: '兑换', type: 2, amount: null, price: '9.50', created_at: '2026-03-01', status: 1 },
    { name: '兑换', sign: '-', amount: '9.50', time: '2026-03-01', isBooked: true },
  ],
  [{}, { name: 'Tavlo币记录', sign: '-', amount: '0', time: '', isBooked: true }],
])('reads the entry %j', (record, entry) => {
  expect(toLedgerEntry(record, 'Tavlo币记录')).toMatchObject(entry)
})
