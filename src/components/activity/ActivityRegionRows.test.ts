import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import type { RegionSelection } from '@/components/form/AppRegionSelector.vue'
import { activityApi } from '@/services/activities/api'
import { feedback } from '@/services/feedback/feedback'
import { noRegion } from '@/services/values/regions'
import ActivityRegionRows from './ActivityRegionRows.vue'

vi.mock('@/services/tracking/autoTrack')

const guangdong = { ...noRegion, province: '广东省', province_id: 44 }
const tianhe = { ...guangdong, city: '广州市', city_id: 4401, area: '天河区', area_id: 440106 }
const regions: Record<string, [number, string][]> = {
  1: [[43, '湖南省'], [44, '广东省']],
  43: [[4301, '长沙市']],
}

let toast: MockInstance<typeof feedback.toast>
let load: MockInstance<typeof activityApi.regions>

beforeEach(() => {
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  load = vi.spyOn(activityApi, 'regions').mockImplementation(
    async (id) => ({ data: (regions[id] ?? []).map(([id, region_name]) => ({ id, region_name })) }) as never,
  )
})

async function open(region: RegionSelection, label: string) {
  const wrapper = mount(ActivityRegionRows, {
    props: {
      ordinal: 1,
      modelValue: region,
      'onUpdate:modelValue': (modelValue: RegionSelection) => wrapper.setProps({ modelValue }),
    },
    attachTo: document.body,
  })
  const press = async (text: string) => {
    const shown = wrapper.findAll('button, [role="option"]')
    await shown.find((element) => element.text().startsWith(text))!.trigger('click')
    await flushPromises()
  }
  await press(label)
  return { wrapper, press }
}

it('forgets city and district with another province, not with the same one', async () => {
  const { wrapper, press } = await open(tianhe, '所在区域')
  await press('确认')
  expect(wrapper.props('modelValue')).toEqual(tianhe)
  await press('所在区域')
  await press('湖南省')
  await press('确认')
  expect(wrapper.props('modelValue')).toEqual({ ...noRegion, province: '湖南省', province_id: 43 })
  await press('市镇')
  expect(wrapper.text()).toContain('长沙市')
})

it.each([
  ['市镇', noRegion, '请选择省'],
  ['地区', guangdong, '请选择省市'],
])('opens "%s" only below a chosen region', async (label, region, text) => {
  const { wrapper } = await open(region, label)
  expect(toast.mock.calls).toEqual([[text]])
  expect(wrapper.find('[role="dialog"]').exists()).toBe(false)
})

it('tells when the regions don’t come, and asks again', async () => {
  load.mockRejectedValueOnce(new Error(''))
  const { wrapper, press } = await open(noRegion, '所在区域')
  expect(toast.mock.calls).toEqual([['地区加载失败']])
  await press('取消')
  await press('所在区域')
  expect(wrapper.text()).toContain('湖南省')
})
