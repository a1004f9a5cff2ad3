import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { JobOption } from '@/services/profile/api'
import type { JobSelection } from '@/services/profile/jobs'
import AppJobSelect from './AppJobSelect.vue'

vi.mock('@/services/tracking/autoTrack')

// The server leaves gaps in its lists.
const gap = null as unknown as JobOption
const options: JobOption[] = [gap, { id: '3', name: '总经理' }, { id: 'custom', name: '自定义' }]

async function open(modelValue: JobSelection, given = options) {
  const wrapper = mount(AppJobSelect, { props: { modelValue, options: given } })
  await wrapper.get('.box').trigger('click')
  return wrapper
}

it.each<[JobSelection, object]>([
  [{ job_id: 3, job_name: '总经理' }, { box: '总经理', input: '', marked: ['总经理'] }],
  [{ job_id: '', job_name: '' }, { box: '请选择', input: '', marked: [] }],
  [{ job_id: 0, job_name: '站长 ' }, { box: '站长', input: '站长 ', marked: [] }],
  [{ job_id: 0, job_name: '', new_job_name: '站长' }, { box: '请选择', input: '站长', marked: [] }],
])('shows %j', async (job, shown) => {
  const wrapper = await open(job)
  expect({
    box: wrapper.get('.box').text(),
    input: wrapper.get('input').element.value,
    marked: wrapper.findAll('[aria-pressed="true"]').map((row) => row.text()),
  }).toEqual(shown)
})

it('gives the tapped job and closes, or the typed one and stays open', async () => {
  const wrapper = await open({ job_id: '', job_name: '' })
  await wrapper.get('input').setValue('站长')
  expect(wrapper.find('.list').exists()).toBe(true)
  await wrapper.get('.job').trigger('click')
  const changes = [
    [{ job_id: 0, job_name: '站长', new_job_name: '站长' }],
    [{ job_id: '3', job_name: '总经理', new_job_name: '' }],
  ]
  expect(wrapper.emitted('update:modelValue')).toEqual(changes)
  expect(wrapper.emitted('change')).toEqual(changes)
  expect(wrapper.find('.list').exists()).toBe(false)
})

it('says when there is no job to choose', async () => {
  const wrapper = await open({ job_id: '', job_name: '' }, options.slice(2))
  expect(wrapper.text()).toContain('暂无职务数据，可自定义填写')
})
