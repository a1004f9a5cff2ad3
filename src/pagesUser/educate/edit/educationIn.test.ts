import { expect, it } from 'vitest'
import { normalizeEducation } from '@/services/profile/education'
import { educationIn } from './educationIn'

const education = normalizeEducation({
  id: 7,
  education_id: 5,
  school_name: '中山大学',
  major: '工商管理',
  desc: '前 5% 毕业，"优秀"%E6%',
})
const text = JSON.stringify(education)

it('reads an education with everything that the form does not show, encoded once more or not', () => {
  expect(educationIn(text)).toEqual(education)
  expect(educationIn(encodeURIComponent(text))).toEqual(education)
})

it.each(['', 'null', '{"id":', '%E6%'])('finds none in %j', (broken) => {
  expect(educationIn(broken)).toBeFalsy()
})
