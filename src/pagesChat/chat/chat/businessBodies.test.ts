import { expect, it } from 'vitest'
import { store } from '@/store'
import { buildMyBusinessCard } from './businessBodies'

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
