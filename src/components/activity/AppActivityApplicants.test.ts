import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { toApplicants } from '@/services/activities/applicants'
import AppActivityApplicants from './AppActivityApplicants.vue'

vi.mock('@/services/tracking/autoTrack')

it('shows the first four who signed up, and counts all', async () => {
  const applicants = toApplicants(Array(5).fill({ user: { name: '林' } }))
  const row = mount(AppActivityApplicants, { props: { applicants } })
  expect(row.findAll('.face')).toHaveLength(4)
  expect(row.text()).toBe('5人已报名')
  await row.trigger('click')
  expect(row.emitted('open')).toHaveLength(1)
})
