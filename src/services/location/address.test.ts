import { expect, it } from 'vitest'
import { addressLabel, addressOf } from './address'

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

it.each([
  [{ province: '广东省', city: '广州市', area: '天河区', address: '华夏路32号' }, '广东省广州市天河区华夏路32号'],
  [{ province: '广东省', city: '广州市', area: '天河区', address: '广州市天河区华夏路' }, '广东省广州市天河区华夏路'],
  [{ province: '北京市', city: '北京市', area: '市辖区', address: '长安街1号' }, '北京市长安街1号'],
  [{ province: '广东省', address: '' }, ''],
  [{ address: '华夏路32号' }, '华夏路32号'],
])('addressLabel of %j is %s', (place, label) => {
  expect(addressLabel(place)).toBe(label)
})
