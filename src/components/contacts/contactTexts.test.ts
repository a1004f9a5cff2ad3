import { expect, test } from 'vitest'
import { contactNameAndRole } from './contactTexts'

test.each([
  ['nearby', '欧阳建国强', '市场总监', '欧阳建国强', '市场总监'],
  ['nearby', '欧阳建国强大', '市场总监', '欧阳建国...', '市场总监'],
  ['nearby', '欧阳建国强大', '店', '欧阳建国强大', '店'],
  ['private', '欧阳建国强大', '市场总监', '欧阳建国强大', '市场总监'],
  ['nearby', '林', '董事长兼总经理', '林', '董事长兼总经...'],
] as const)('shows %s %s, %s as %s, %s', (mode, name, role, shownName, shownRole) => {
  expect(contactNameAndRole(name, role, mode)).toEqual({ name: shownName, role: shownRole })
})
