import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { privateMapApi } from '@/services/contacts/api'
import { chooseImages } from '@/services/mediaPicker'
import { navigation } from '@/services/navigation'
import { serverWith } from '@/services/request/testing'
import SelfAdd from '@/pagesSelfConnect/selfAdd/selfAdd.vue'
import { sendRequest } from '@/shell/http'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { bookStart } from './bookStart'

vi.mock('@/services/mediaPicker')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const form = 'pagesSelfConnect/selfAdd/selfAdd'

it('fills the form from a card, of which the address and the next form know nothing', async () => {
  vi.mocked(sendRequest).mockImplementation(serverWith({}))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
  vi.mocked(chooseImages).mockResolvedValue({ tempFilePaths: ['blob:card'] } as never)
  vi.spyOn(privateMapApi, 'recognize').mockResolvedValue({ data: { name: '林志远' } })
  const { wrapper, history } = await openPages({ home: () => null, [form]: SelfAdd }, { history: memoryHistory(['/home']) })
  const name = () => wrapper.find<HTMLInputElement>('input[placeholder="请输入姓名或其他称谓"]').element.value

  await bookStart.createFromCardImage()
  expect(name()).toBe('林志远')
  expect(history.current()).toEqual(['/home', `/${form}`])

  await navigation.back()
  await bookStart.addContact()
  await flushPromises()
  expect(name()).toBe('')
})
