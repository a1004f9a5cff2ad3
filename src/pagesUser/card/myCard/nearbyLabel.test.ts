import { expect, it } from 'vitest'
import { nearbyLabel } from './nearbyLabel'

it.each([
  ['', 28, false],
  ['嘉宁', 28, false],
  ['周嘉宁', 27, false],
  ['Bob', 28, false],
  ['欧阳嘉宁', 28, true],
  ['阿布都热合曼', 27, true],
  ['阿布都热合曼江', 24, true],
  ['买买提江·阿布都热合曼', 20, true],
])('fits "%s" on its button at %i', (name, fontSize, isWide) => {
  expect(nearbyLabel(name)).toEqual({ text: `查看${name}附近人脉`, fontSize, isWide })
})
