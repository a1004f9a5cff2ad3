import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, useTemplateRef } from 'vue'
import { privateMapApi } from '@/services/contacts/api'
import type { ApiResult } from '@/services/request/client'
import { on } from '@/shell/events'
import { pageStack, pushPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import AppLabelSelect from './AppLabelSelect.vue'

vi.mock('@/services/contacts/api')
vi.mock('@/services/tracking/autoTrack')

const answerWith = <T>(data: T) => ({ data }) as ApiResult<T>
const answer = answerWith(null)
const heard = vi.fn()
on('connect:labelTagListChange', (tags) => heard('list', tags))
let names: string[]
let pages: TestPages
let picker: { open: (ids?: unknown[]) => void }

const tagOf = (tag_name: string) => ({ id: names.indexOf(tag_name) + 1, tag_name, pu_tags_count: 2 })
const api = vi.mocked(privateMapApi)

beforeEach(async () => {
  names = ['商务', '朋友', '同学']
  heard.mockReset()
  api.tagList.mockReset().mockImplementation(async (keyword = '') =>
    answerWith(names.filter((name) => name && name.includes(keyword)).map(tagOf)),
  )
  api.tagAdd.mockReset().mockImplementation(async ({ tag_name }) => {
    names.push(tag_name)
    return answer
  })
  api.tagAddBatch.mockReset().mockResolvedValue(answer)
  api.tagDelete.mockReset().mockImplementation(async (ids) => {
    for (const id of ids) names[Number(id) - 1] = ''
    return answer
  })
  pages = await openPages({
    home: () => null,
    form: {
      setup() {
        const select = useTemplateRef<typeof picker>('select')
        const tell = (event: string) => (tags?: unknown) => heard(event, tags)
        return () => {
          picker = { open: (ids) => select.value!.open(ids) }
          return h(AppLabelSelect, {
            ref: 'select',
            onConfirm: tell('confirm'),
            onCancel: tell('cancel'),
            onOnDel: tell('onDel'),
          })
        }
      },
    },
  })
  await pushPage('/form')
})

async function open(...ids: unknown[]): Promise<void> {
  picker.open(ids)
  await flushPromises()
}

async function press(text: string): Promise<void> {
  const buttons = pages.wrapper.findAll('button')
  const named = buttons.filter((button) => [button.text(), button.attributes('aria-label')].includes(text))
  await named.at(-1)!.trigger('click')
  await flushPromises()
}

async function type(placeholder: string, text: string): Promise<void> {
  await pages.wrapper.get(`input[placeholder="${placeholder}"]`).setValue(text)
}

const chosen = () => pages.wrapper.findAll('[aria-pressed=true]').map((tag) => tag.text())

it('searches once for what was typed, and keeps what the search hides chosen', async () => {
  await open('2', 99)
  expect(chosen()).toEqual(['朋友'])
  vi.useFakeTimers()
  await type('搜索标签', '商')
  await vi.advanceTimersByTimeAsync(200)
  await type('搜索标签', '商务')
  await vi.advanceTimersByTimeAsync(300)
  vi.useRealTimers()
  expect(api.tagList.mock.calls).toEqual([[''], ['商务']])
  await press('商务')
  await press('确定')
  expect(heard.mock.calls).toEqual([['confirm', [tagOf('商务'), tagOf('朋友')]]])
})

it('drops the answer to an overtaken search', async () => {
  await open()
  let answerFirst = () => {}
  api.tagList.mockImplementationOnce(
    () => new Promise((resolve) => (answerFirst = () => resolve(answerWith([tagOf('商务')])))),
  )
  for (const text of ['商', '同']) {
    await type('搜索标签', text)
    await pages.wrapper.get('form').trigger('submit')
  }
  answerFirst()
  await flushPromises()
  expect(pages.wrapper.findAll('[aria-pressed]').map((tag) => tag.text())).toEqual(['同学'])
})

it('creates a tag by its trimmed name, and chooses it', async () => {
  await open()
  await type('搜索标签', '商')
  await press('新增标签')
  await press('确定')
  expect(api.tagAdd).not.toHaveBeenCalled()

  api.tagAdd.mockRejectedValueOnce(new Error('该标签已存在'))
  await type('请输入标签名称', ' 老乡 ')
  await press('确定')
  expect(toastState.toast.value?.text).toBe('该标签已存在')

  await press('确定')
  expect(api.tagAdd).toHaveBeenLastCalledWith({ tag_name: '老乡' })
  expect(chosen()).toEqual(['老乡'])
  expect(heard.mock.calls).toEqual([['list', names.map(tagOf)]])
})

it('deletes tags only in the mode for it, after a question, and keeps the others chosen', async () => {
  await open(1, 2)
  await press('删除标签')
  expect(chosen()).toEqual([])
  await press('请选择需要删除的标签后点击删除')
  expect(toastState.toast.value?.text).toBe('请选择要删除的标签')
  await press('确定')
  expect(heard).not.toHaveBeenCalled()
  expect(chosen()).toEqual(['商务', '朋友'])

  await press('删除标签')
  await press('朋友2')
  await press('请选择需要删除的标签后点击删除')
  api.tagDelete.mockRejectedValueOnce(new Error(''))
  await press('删除')
  expect(toastState.toast.value?.text).toBe('删除失败')
  expect(chosen()).toEqual(['朋友2'])

  const friends = tagOf('朋友')
  await press('请选择需要删除的标签后点击删除')
  await press('删除')
  expect(heard.mock.calls).toEqual([
    ['onDel', [friends]],
    ['list', [tagOf('商务'), tagOf('同学')]],
  ])
  await press('确定')
  expect(heard).toHaveBeenLastCalledWith('confirm', [tagOf('商务')])
})

it('offers common tags where there are none, and another try where they could not be read', async () => {
  api.tagList.mockRejectedValueOnce(new Error('网络请求失败'))
  names = []
  await open(1)
  expect(pages.wrapper.text()).toContain('标签加载失败，请重试')
  expect(pages.wrapper.text()).not.toContain('暂无标签')
  await press('确定')
  expect(heard).not.toHaveBeenCalled()
  await press('重新加载')
  expect(pages.wrapper.text()).toContain('暂无标签')

  api.tagAddBatch.mockImplementationOnce(async () => {
    names = ['商务', '朋友']
    throw new Error('')
  })
  await press('一键导入常见标签')
  expect(toastState.toast.value?.text).toBe('导入失败')
  expect(heard.mock.calls).toEqual([['list', names.map(tagOf)]])
})

it('closes on a back press, but not while the server changes tags', async () => {
  names = []
  await open()
  let finish = () => {}
  api.tagAddBatch.mockReturnValueOnce(new Promise((resolve) => (finish = () => resolve(answer))))
  await press('一键导入常见标签')
  await pages.history.move(-1)
  expect(heard).not.toHaveBeenCalled()
  finish()
  await flushPromises()
  await pages.history.move(-1)
  expect(heard).toHaveBeenLastCalledWith('cancel', undefined)
  expect(pageStack.levels).toHaveLength(2)
})
