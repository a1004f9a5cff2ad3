/*
 * Mounts the article page over a stubbed API and checks both what it draws and which queries it
 * sends. The stubs are laid before each test, because the first tags and articles are asked for
 * while the page opens. A test that needs another answer therefore has to set it before it calls
 * the opening helper.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { informationApi } from '@/services/information/api'
import { navigation } from '@/services/navigation'
import { openPages } from '@/shell/pages/testing'
import Information from './information.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const articles = [
  { id: 1, title: '下午茶', href: 'https://a.example/1' },
  { id: 2, title: '公告', href: '' },
]

beforeEach(() => {
  vi.spyOn(informationApi, 'list').mockResolvedValue({ data: { data: articles } } as never)
  vi.spyOn(informationApi, 'tags').mockResolvedValue({ data: [{ id: 3, tag_name: '政策' }] } as never)
  vi.spyOn(navigation, 'push').mockResolvedValue()
})

async function open() {
  const { wrapper } = await openPages({ information: Information })
  await flushPromises()
  return wrapper
}

/**
 * The queries of the list calls so far, oldest first, so the one sent on opening leads.
 */
const sent = () => vi.mocked(informationApi.list).mock.calls.map(([query]) => query)

it('shows all articles where the tags don\'t come, and asks for them again', async () => {
  // Fails a single time: the retry below gets the standing answer with its one tag.
  vi.mocked(informationApi.tags).mockRejectedValueOnce(new Error('offline'))
  const page = await open()
  const labels = () => page.findAll('[role="tab"]').map((tab) => tab.text())
  expect([labels(), page.findAll('h3').length]).toEqual([['全部'], 2])
  await page.get('.retry').trigger('click')
  await flushPromises()
  expect(labels()).toEqual(['全部', '政策'])
})

it('finds articles by tag and title, and everything again once the title is deleted', async () => {
  const page = await open()
  await page.findAll('[role="tab"]')[1]!.trigger('click')
  await page.get('input').setValue('茶')
  await page.get('form').trigger('submit')
  // No submit follows: emptying the field must by itself send the fourth query, with the tag kept.
  await page.get('input').setValue('')
  expect(sent()).toMatchObject([
    { title: '', tag_id: '' },
    { title: '', tag_id: '3' },
    { title: '茶', tag_id: '3' },
    { title: '', tag_id: '3' },
  ])
})

it('opens the web page of an article that has one', async () => {
  const page = await open()
  // The second article has an empty href, so two clicks may lead to one push.
  for (const card of page.findAll('.article-card')) await card.trigger('click')
  expect(navigation.push).toHaveBeenCalledOnce()
  expect(navigation.push).toHaveBeenCalledWith('/pages/index/openUrl', { url: 'https://a.example/1' })
})
