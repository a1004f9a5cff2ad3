import { expect, it } from 'vitest'
import { demandFormOf, missingIn } from './demandForm'

const complete = {
  ...demandFormOf(),
  industry_id: 7,
  area_id: 440304,
  contacts: '吴俊杰',
  contact_number: ' 13800000000 ',
  title: '找二十把椅子',
  content: '木头的',
  tag_ids: [3],
}

it.each([
  [{}, undefined],
  [{ industry_id: '', area_id: '' }, '请选择需求行业'],
  [{ area_id: '', contacts: '' }, '请选择所在区域'],
  [{ contacts: ' ', contact_number: '' }, '请填写联系人'],
  [{ contact_number: '1380000000', title: '' }, '请输入正确的手机号码'],
  [{ contact_number: '23800000000' }, '请输入正确的手机号码'],
  [{ title: ' ', content: '' }, '请填写标题'],
  [{ content: '\n', tag_ids: [] }, '请填写简介'],
  [{ tag_ids: [] }, '请选择商机标签'],
])('with %o asks: %s', (changes, question) => {
  expect(missingIn({ ...complete, ...changes })?.[1]).toBe(question)
})

it('reads a demand whose facts stand in its parts or beside them', () => {
  const demand = demandFormOf({
    title: '找二十把椅子',
    contacts: '别人',
    industry: '家居建材',
    businesses: { contacts: '吴俊杰', industry: '' },
    city_id: 440300,
    locations: { province_id: 440000 },
    tags: [{ tag_id: 3, id: 90 }, { id: 4 }, { tag: { id: 5 } }, '椅子'],
    imgs: ['https://a.example/b.png', { url: 'https://a.example/a.png' }],
  })
  expect(demand).toEqual({
    ...demandFormOf(),
    title: '找二十把椅子',
    contacts: '吴俊杰',
    industry: '家居建材',
    province_id: '440000',
    city_id: '440300',
    tag_ids: ['3', '4', '5', '椅子'],
    imgs: ['https://a.example/b.png', 'https://a.example/a.png'],
  })
})
