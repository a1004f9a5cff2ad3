import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import type { RegionLoader } from '@/composables/useRegionOptions'
import { feedback } from '@/services/feedback/feedback'
import AppRegionSelector, { type RegionSelection } from './AppRegionSelector.vue'

vi.mock('@/services/tracking/autoTrack')

const nothing = { province: '', province_id: '', city: '', city_id: '', area: '', area_id: '' }
const guangzhou = { province: '广东省', province_id: 44, city: '广州市', city_id: 4401 }
const regions: Record<string, [number, string][]> = {
  1: [[44, '广东省'], [43, '湖南省']],
  43: [[4301, '长沙市']],
  44: [[4401, '广州市']],
}

let toast: MockInstance<typeof feedback.toast>
let load: ReturnType<typeof vi.fn<RegionLoader>>

beforeEach(() => {
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  load = vi.fn(async (id) => ({
    data: (regions[id] ?? []).map(([id, region_name]) => ({ id, region_name })),
  }))
})

async function open(region: Partial<RegionSelection> = {}) {
  const wrapper = mount(AppRegionSelector, {
    props: {
      modelValue: { ...nothing, ...region },
      loadOptions: load,
      visible: true,
      'onUpdate:modelValue': (modelValue: RegionSelection) => wrapper.setProps({ modelValue }),
    },
  })
  await flushPromises()
  const tap = async (text: string) => {
    await wrapper.findAll('button').find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  return { wrapper, tap, options: () => wrapper.findAll('li').map((option) => option.text()) }
}

it('goes on to the cities of a newly chosen province and forgets the old city', async () => {
  const { wrapper, tap, options } = await open({ ...guangzhou, area: '天河区', area_id: 440106 })
  expect(options()).toEqual(['广东省', '湖南省'])
  expect(wrapper.get('[aria-pressed="true"]').text()).toBe('广东省')
  await tap('湖南省')
  expect(wrapper.props('modelValue')).toEqual({ ...nothing, province: '湖南省', province_id: 43 })
  expect(options()).toEqual(['长沙市'])
})

it.each([
  ['请选择城市', {}, '请先选择省份'],
  ['请选择区县', { province: '广东省', province_id: 44 }, '请先选择省市'],
])('opens "%s" only below a chosen region', async (tab, region, text) => {
  const { tap, options } = await open(region)
  await tap(tab)
  expect(toast).toHaveBeenCalledWith(text)
  expect(options()).toEqual(['广东省', '湖南省'])
})

it('offers a failed level again', async () => {
  load.mockRejectedValueOnce(new Error(''))
  const { tap, options } = await open()
  expect(toast).toHaveBeenCalledWith('地区加载失败，请重试')
  await tap('暂无可选区域，点击重试')
  expect(options()).toEqual(['广东省', '湖南省'])
})

it('drops an answer that comes after the sheet was closed', async () => {
  let answer = (_: Awaited<ReturnType<RegionLoader>>): void => {}
  load.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const { wrapper, options } = await open()
  expect(wrapper.text()).not.toContain('暂无可选区域')
  await wrapper.setProps({ visible: false })
  answer({ data: [{ id: 44, region_name: '广东省' }] })
  await flushPromises()
  expect(options()).toEqual([])
})
