import { beforeEach, expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { openContentDetail, openTopic } from './open'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))
vi.mock('@/services/tracking/appMonitor', () => ({ appMonitor: { markAction: vi.fn() } }))

beforeEach(() => void vi.mocked(navigation.push).mockReset())

it.each([
  [{ id: 5 }, '/pages/content/detail', { id: 5, type: 'dynamic' }],
  [{ id: 5, data_type: '', type: 'telegram' }, '/pages/content/detail', { id: 5, type: 'telegram' }],
  [{ id: 5, type: 'businesses' }, '/pagesContacts/index/demand/detail', { id: 5 }],
  [{ id: 5, data_type: 'tribe_activities' }, '/pagesContacts/index/activity/activityDetail', { id: 5 }],
])('opens the page of %j', async (record, path, query) => {
  await openContentDetail(record)
  expect(navigation.push).toHaveBeenCalledWith(path, query)
})

it('opens a topic with its marks, and nothing for what has no id or no name', async () => {
  await openContentDetail({ id: '' })
  await openTopic('  ')
  expect(navigation.push).not.toHaveBeenCalled()
  await openTopic(' ＃茶＃ ')
  expect(navigation.push).toHaveBeenCalledWith('/pagesHome/index/topic', { topic: '＃茶＃' })
})
