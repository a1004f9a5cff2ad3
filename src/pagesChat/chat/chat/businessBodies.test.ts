import { expect, it } from 'vitest'
import { store } from '@/store'
import { buildMyBusinessCard, goodsCardOf } from './businessBodies'

it.each<[object | null, object]>([
  [
    { id: 7, name: '小林', icon: 'https://a.example/7.png', company: { company_name: '远山', job_name: '总监' } },
    { userId: '7', name: '小林', avatar: 'https://a.example/7.png', company: '远山', position: '总监' },
  ],
  [{ id: 7, nickname: '林', company_name: '远山' }, { name: '林', company: '远山', position: '' }],
  [null, { name: 'Tavlo用户', avatar: '', company: '' }],
])('makes a card of the profile %j', (profile, card) => {
  store.commit('user/SET_PROFILE', profile as never)
  expect(buildMyBusinessCard()).toMatchObject({ version: 2, ...card })
})

it.each([
  [{ id: 'a&b', price: 0 }, { goodsId: 'a&b', title: '商品详情', price: 0, path: '/pagesGoods/goodsDetail?id=a%26b' }],
  [{ id: 1, goods_name: '茶', path: '/p?id=1' }, { title: '茶', price: '', path: '/p?id=1' }],
  [{ title: '茶', cover: { url: 'https://a.example/1.png' } }, { goodsId: '', image: 'https://a.example/1.png', path: '' }],
])('makes a card of the goods %j', (goods, card) => {
  expect(goodsCardOf(goods)).toMatchObject({ version: 1, description: '', ...card })
})
