/*
 * Feeds raw server records through normalizeCommerceDetail into toPresidentView, so both steps are
 * checked together, and passes several forms of answer to readRules.
 */
import { expect, it } from 'vitest'
import { normalizeCommerceDetail, type OrganizationDetailRecord } from './detail'
import { readRules, toPresidentView } from './president'

// In the first case the second entry wins for its is_president mark, and its nested user gives the
// id 4. Without entries, user_name still names the president and the id is 0.
it.each<[string, OrganizationDetailRecord, object]>([
  [
    'by the member who holds the office',
    {
      user_name: '商会',
      president: [{ user_id: 3, user: { name: '副会长' } }, { is_president: '1', user: { id: 4, name: '林' }, job: '会长' }],
    },
    { userId: 4, name: '林', job: '会长' },
  ],
  ['by what the organisation says', { user_name: '陈', company_name: '茶行' }, { userId: 0, name: '陈', companyName: '茶行' }],
  ['by nothing', {}, { userId: 0, name: '--', companyName: '', job: '', title: '商会协会' }],
])('names the president %s', (_, record, expected) => {
  expect(toPresidentView(normalizeCommerceDetail(record))).toMatchObject(expected)
})

it.each([
  ['<p>守则</p>', '<p>守则</p>'],
  [{ president_rule: '', rule: '守则', desc: '简介' }, '守则'],
  [{ desc: { desc: '简介' } }, '简介'],
  [null, ''],
])('finds the rules for presidents in %j', (answer, rules) => {
  expect(readRules(answer)).toBe(rules)
})
