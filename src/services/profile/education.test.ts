/*
 * Runs education rows in several shapes through normalizeEducation and compares each whole record.
 */
import { expect, it } from 'vitest'
import { normalizeEducation } from './education'

const blank = { logo: '', type: '', enrollment_year: '', graduate_year: '', major: '', desc: '' }

// The row's own id 7 wins over 3. An empty education_id gives way to school_id 6, ahead of the
// nested 5, and a year of 0 is kept.
it.each([
  [
    { user_education_id: 7, id: 3, school: { id: 5, name: '中山大学' }, desc: null },
    { ...blank, id: 7, education_id: 5, school_name: '中山大学' },
  ],
  [
    { id: 3, education_id: '', school_id: 6, school_name: '暨南大学', graduate_year: 0, education: { id: 5, logo: 'a' } },
    { ...blank, id: 3, education_id: 6, school_name: '暨南大学', logo: 'a', graduate_year: 0 },
  ],
  [null, { ...blank, education_id: '', school_name: '' }],
])('normalizeEducation of %j', (row, record) => {
  expect(normalizeEducation(row)).toEqual(record)
})
