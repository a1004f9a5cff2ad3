import { expect, it } from 'vitest'
import { toWrittenContact } from './written'

it('writes a contact as it was read, with ids for its tags and without what the server works out', () => {
  const read = {
    id: 4,
    name: '周敏',
    contact_number: '13900000004',
    address_name: '软件园',
    longitude: '113.9',
    latitude: '22.5',
    job_id: 6,
    job_name: '总经理',
    province: '广东省',
    city: '深圳市',
    area: '南山区',
    distance: 1.2,
    remark: null,
    user_tags: [{ tag_id: 30, tag: { id: 31, tag_name: '餐饮' } }, { tag_id: 32 }, {}],
    pu_tags: [{ tag_id: 8, tag_name: '客户' }, 9],
    environment_imgs: ['https://pictures.example/office.jpg'],
  }
  expect(toWrittenContact(read)).toEqual({
    name: '周敏',
    scope: '',
    address_name: '软件园',
    province: '广东省',
    city: '深圳市',
    area: '南山区',
    address: '',
    address_code: '',
    longitude: '113.9',
    latitude: '22.5',
    contact_number: '13900000004',
    company_name: '',
    job_name: '总经理',
    icon: '',
    remark: '',
    job_id: 6,
    tags: [31, 32],
    pu_tags: [8, 9],
    environment_imgs: ['https://pictures.example/office.jpg'],
    product_imgs: [],
  })
})
