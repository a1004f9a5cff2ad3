import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { onMounted, onScopeDispose } from 'vue'
import { takeReturned } from '@/composables/useReturned'
import { partyPicked, type Party } from '@/services/goodNews/records'
import { circleUserApi } from '@/services/people/api'
import { on } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import ChooseUser from './chooseUser.vue'

vi.mock('@/services/tracking/autoTrack')

const heard = vi.fn()

/** After a reload, it is built once the picker closes. */
const composer = {
  setup() {
    for (const party of ['pa', 'pb'] as const) {
      onScopeDispose(on(partyPicked[party], ({ data }) => heard(party, data)))
    }
    const page = usePage()
    onMounted(() => takeReturned(page))
    return () => null
  },
}

async function open(query: string, rows: object[]) {
  vi.spyOn(circleUserApi, 'userList').mockResolvedValue({ data: { data: rows } } as never)
  const history = memoryHistory(['/composer', `/picker${query}`])
  const { wrapper } = await openPages({ composer, picker: ChooseUser }, { history })
  await flushPromises()
  return wrapper
}

it.each<[string, Party]>([
  ['?type=pa', 'pa'],
  ['?type=pb', 'pb'],
  ['', 'pb'],
])('opened with "%s" it chooses the party %s for the form below, and closes', async (query, party) => {
  heard.mockReset()
  const wrapper = await open(query, [{ id: 3, name: '林', company: { company_name: '半亩花田' }, job_name: '总经理' }])
  await wrapper.get('article button').trigger('click')
  await flushPromises()
  expect(heard.mock.calls).toEqual([[party, { id: 3, name: '林', company_name: '半亩花田', job_name: '总经理' }]])
  expect(wrapper.find('article').exists()).toBe(false)
})

it('says that nobody was found only after a search', async () => {
  const wrapper = await open('', [])
  expect(wrapper.text()).not.toContain('暂无匹配用户')
  await wrapper.get('input').setValue(' 林 ')
  await wrapper.get('form').trigger('submit')
  await flushPromises()
  expect(wrapper.text()).toContain('暂无匹配用户')
  expect(circleUserApi.userList).toHaveBeenLastCalledWith({ page: 1, limit: 10, sortBy: 'cert_user_id', sortOrder: 'desc', name: '林' })
})
