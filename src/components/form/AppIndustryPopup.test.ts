import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { formApi } from '@/services/catalog/api'
import AppIndustryPopup from './AppIndustryPopup.vue'

vi.mock('@/services/tracking/autoTrack')

const tree = [
  { tag_name: '信息技术', child: [{ id: '11', tag_name: '软件' }, { id: 12, tag_name: '电商' }] },
  { tag_name: '制造', child: [{ id: 21, tag_name: '家具' }] },
]

async function open(ids: (string | number)[], props = {}) {
  const wrapper = mount(AppIndustryPopup, { props: { industryTopListCom: tree, ...props } })
  await wrapper.vm.open(ids)
  const tap = (text: string) =>
    wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
  const chosen = () => wrapper.findAll('[aria-pressed="true"]').map((button) => button.text())
  return { wrapper, tap, chosen }
}

it('takes several industries in the order of the tree', async () => {
  const { wrapper, tap, chosen } = await open([21, 11])
  expect(chosen()).toEqual(['软件', '家具'])
  await tap('电商')
  await tap('软件')
  await tap('确认')
  const selection = {
    all_arr: [{ id: 12, name: '电商' }, { id: 21, name: '家具' }],
    id_arr: [12, 21],
    name_arr: ['电商', '家具'],
  }
  expect(wrapper.emitted('change')).toEqual([[selection]])
  expect(wrapper.emitted('confirm')).toEqual([[selection]])
  expect(wrapper.emitted('visibility-change')).toEqual([[true], [false]])
})

it('moves a single choice, and stays open when it is reset', async () => {
  const { wrapper, tap, chosen } = await open([], { manySwitch: false })
  await tap('软件')
  await tap('软件')
  expect(chosen()).toEqual(['软件'])
  await tap('电商')
  expect(chosen()).toEqual(['电商'])
  await tap('重置')
  expect(wrapper.emitted('change')).toEqual([[{ all_arr: [], id_arr: [], name_arr: [] }]])
  expect(wrapper.emitted('visibility-change')).toEqual([[true]])
})

it('loads the tree once, and again after a failure', async () => {
  const load = vi.spyOn(formApi, 'hobbies').mockRejectedValueOnce(new Error('offline'))
  load.mockResolvedValue({ data: tree } as Awaited<ReturnType<typeof formApi.hobbies>>)
  const { wrapper, tap } = await open([12], { industryTopListCom: null })
  expect(load).toHaveBeenCalledOnce()
  expect(wrapper.text()).toContain('行业加载失败')
  await tap('重新加载')
  await flushPromises()
  expect(wrapper.get('[aria-pressed="true"]').text()).toBe('电商')
})

it('leaves the chosen industries alone until it has its tree', async () => {
  vi.spyOn(formApi, 'hobbies').mockRejectedValue(new Error('offline'))
  const { wrapper, tap } = await open([12], { industryTopListCom: null })
  await tap('重置')
  await tap('确认')
  expect([wrapper.emitted('change'), wrapper.emitted('confirm')]).toEqual([undefined, undefined])
  expect(wrapper.emitted('visibility-change')).toEqual([[true], [false]])
})
