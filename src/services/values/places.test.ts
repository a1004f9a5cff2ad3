import { expect, it } from 'vitest'
import { cityAreaText, distanceText, locationText, placeNames, provinceLabel } from './places'

it.each([
  ['广东', '广东省'],
  ['北京', '北京市'],
  ['上海市', '上海市'],
  ['新疆', '新疆维吾尔自治区'],
  ['香港', '香港特别行政区'],
  ['内蒙古自治区', '内蒙古自治区'],
  ['香港特别行政区', '香港特别行政区'],
  [null, ''],
])('provinceLabel of %s is %s', (name, label) => {
  expect(provinceLabel(name)).toBe(label)
})

it.each([
  [{ city: '深圳市', area: '南山区' }, '深圳·南山区'],
  [{ city: '深圳市' }, '深圳'],
  [{ city: null, area: '南山区' }, '南山区'],
  [{}, ''],
])('cityAreaText of %j is %s', (place, text) => {
  expect(cityAreaText(place)).toBe(text)
})

it.each([
  [{ city: ' 深圳市 ', area: '南山区', hometown: '广东潮州' }, '深圳市南山区'],
  [{ province: '广东', hometown: '广东潮州' }, '潮州'],
  [{ province: '湖南', hometown: '广东潮州' }, '广东潮州'],
  [{ hometown: ' 潮州 ' }, '潮州'],
  [{}, ''],
])('locationText of %j is %s', (place, text) => {
  expect(locationText(place)).toBe(text)
})

it.each([
  [0.3456, '346m'],
  [0.9996, '1000m'],
  [1, '1.0km'],
  ['9.96', '10.0km'],
  [12.6, '13km'],
  [0, '0m'],
  [null, ''],
  ['', ''],
  [undefined, ''],
  ['附近', '附近'],
])('distanceText of %j is %s', (distance, text) => {
  expect(distanceText(distance)).toBe(text)
})

it.each([
  [['广东省', '深圳市', undefined], ['广东省', '深圳市']],
  [['北京市', '北京市', '东城区'], ['北京市', '东城区']],
])('placeNames of %j are %j', (names, expected) => {
  expect(placeNames(...names)).toEqual(expected)
})
