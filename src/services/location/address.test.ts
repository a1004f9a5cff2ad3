import { expect, it } from 'vitest'
import { addressOf } from './address'

it.each([
  ['广东省广州市天河区体育西路1号', '广东省', '广州市', '天河区', '体育西路1号'],
  ['内蒙古自治区呼和浩特市新城区', '内蒙古自治区', '呼和浩特市', '新城区', '大厦'],
  ['山东省青岛市市北区登州路56号', '山东省', '青岛市', '市北区', '登州路56号'],
  ['北京市朝阳区建国路88号', '北京市', '朝阳区', '', '建国路88号'],
  ['北京市朝阳区花家地小区5号院2区', '北京市', '朝阳区', '', '花家地小区5号院2区'],
  ['北京市朝阳区酒仙桥路10号恒通商务园区', '北京市', '朝阳区', '', '酒仙桥路10号恒通商务园区'],
  ['北京市朝阳区', '北京市', '朝阳区', '', '大厦'],
  ['体育西路1号', '', '', '', '体育西路1号'],
  ['', '', '', '', '大厦'],
])('parts "%s" at its regions', (text, province, city, area, address) => {
  const place = { name: '大厦', address: text, latitude: 23.1, longitude: 113.3 }
  expect(addressOf(place)).toEqual({
    province,
    city,
    area,
    address,
    latitude: '23.1',
    longitude: '113.3',
  })
})
