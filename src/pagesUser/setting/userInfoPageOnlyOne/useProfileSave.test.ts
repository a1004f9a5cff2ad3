/*
 * Runs `useProfileForm` and `useProfileSave` together in a small editor page, without the real
 * form around them. `openForm` builds a stack with that page on top, and the tests then edit
 * `page.form`, save, and look at the request, the event, the toasts and the stack. The server's
 * answers come from `detail` and `edit`, which a test may swap halfway.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { entryRoute } from '@/services/routes'
import { on } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import { pageStack, pushPage, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { useProfileForm } from '@/components/profile/useProfileForm'
import { useProfileSave } from './useProfileSave'

vi.mock('@/shell/http')

const card = 'pagesUser/card/myCard'
const profile = {
  icon: 'https://media.example/a.png',
  name: '周嘉宁',
  mobile: '13800200001',
  province: '广东省',
  company: { company_name: '云帆', address: '华夏路32号', job_id: 0, job_name: '顾问' },
}
let page: ReturnType<typeof useProfileForm> & ReturnType<typeof useProfileSave>
let detail: () => unknown
let edit: (sent: unknown) => unknown

beforeEach(() => {
  detail = () => ({ data: profile })
  edit = () => ({})
  // The arrows look up `detail` and `edit` at each request, so a later assignment takes effect
  // without a new mock.
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/v2/user/detail': () => detail(), '/v2/user/edit': ({ data }) => edit(data) }),
  )
})

/**
 * `below` lists the pages under the editor; an empty list stands for a form opened alone.
 */
async function openForm(query = '', below = ['/below']): Promise<void> {
  const editor = {
    setup() {
      const form = useProfileForm()
      // Both composables need a component's setup, so their results are handed out through the
      // shared variable.
      page = { ...form, ...useProfileSave(form) }
      void form.load()
      return () => null
    },
  }
  const blank = () => null
  const history = memoryHistory([...below, `/editor${query}`])
  await openPages({ below: blank, editor, [card]: blank, [entryRoute]: blank }, { history })
  await flushPromises()
}

// The columns are the query, the source in the event, and the page on top afterwards. An unknown
// type counts as no source, and the editor then stays open.
it.each([
  ['?type=certification', 'certification', 'below'],
  ['?type=myCard', 'myCard', 'below'],
  ['?type=mine', 'mine', card],
  ['?type=other', '', 'editor'],
])('a save of /editor%s is told with the source "%s" and ends on %s', async (query, source, route) => {
  const tell = vi.fn()
  const stop = on("userInfo's message is change", tell)
  await openForm(query)
  await page.save()
  await flushPromises()
  stop()
  expect(tell.mock.calls).toEqual([[{ source, action: 'profile-completed' }]])
  expect(topPage()?.route).toBe(route)
})

it('undoes nothing that another phone has saved since the form was opened', async () => {
  const company = { ...profile.company, scope: '茶叶', province: '广东省', city: '广州市' }
  const hobbies = [{ tag_id: 3 }]
  await openForm()
  // Another phone has added hobbies and company fields since. The form still has the older
  // profile, and just the name is changed in it.
  detail = () => ({ data: { ...profile, hobbies, company } })
  edit = vi.fn()
  page.form.value!.name = '周佳宁'
  await page.save()
  // The request has to carry the newer values, with the hobby as the bare id 3.
  const others = { scope: '茶叶', city: '广州市', tag_ids: [3] }
  expect(edit).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ name: '周佳宁', ...others }))
})

it.each(['mine', 'myCard'])('leaves no page that was opened above a form from "%s" meanwhile', async (type) => {
  await openForm(`?type=${type}`)
  // The other page opens while the save is still waiting for its answer.
  edit = () => pushPage('/below')
  await page.save()
  // The editor is neither closed nor replaced, because it is no longer on top.
  expect(pageStack.levels.map(({ route }) => route)).toEqual(['below', 'editor', 'below'])
})

it('leads home from a form that was opened alone', async () => {
  await openForm('?type=myCard', [])
  await page.save()
  expect(topPage()?.route).toBe(entryRoute)
})

it('keeps the form when the server refuses it, and says why', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const tell = vi.spyOn(feedback, 'toast')
  await openForm('?type=myCard')
  page.form.value!.name = '周嘉'
  edit = () => ({ code: 400, message: '内容包含敏感词' })
  await page.save()
  expect(tell).toHaveBeenCalledExactlyOnceWith('内容包含敏感词')
  expect(page.form.value?.name).toBe('周嘉')
  // The form is marked as saved only after the server has agreed, so the question before leaving
  // still applies.
  expect(page.isChanged.value).toBe(true)
  expect(topPage()?.route).toBe('editor')
})

it('keeps what is typed while the saved profile is read again', async () => {
  await openForm()
  let answer = (_: unknown) => {}
  // The reading of the profile stays open until `answer` is called, so the typing below falls in
  // between.
  detail = () => new Promise((resolve) => (answer = resolve))
  void page.save()
  await flushPromises()
  page.form.value!.name = '周'
  answer({ data: profile })
  await flushPromises()
  expect(page.form.value?.name).toBe('周')
})

it('shows no empty form for a profile that could not be read, and reads it again', async () => {
  detail = () => ({ code: 500, message: '服务器繁忙' })
  await openForm()
  expect(page.failure.value).toBe('服务器繁忙')
  // With no form there is nothing to save by mistake over the real profile.
  expect(page.form.value).toBeUndefined()
  detail = () => ({ data: profile })
  await page.load()
  expect(page.failure.value).toBe('')
  expect(page.form.value?.name).toBe('周嘉宁')
})
