import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { formApi, type Tag } from '@/services/catalog/api'
import type { ApiResult } from '@/services/request/client'
import { on } from '@/shell/events'
import { backPage, pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { useInterests } from './useInterests'

let names: string[]
let interests: ReturnType<typeof useInterests>
let handedBack: string[] | undefined
let stop: () => void
let query: ReturnType<typeof vi.spyOn>

/** The server's tags, numbered from 1. */
function answer({ tag_name = '', is_all }: Record<string, unknown>): ApiResult<Tag[]> {
  const rows = names
    .map((name, index) => ({ id: index + 1, tag_name: name, parent_id_arr: '[90]' }))
    .filter((tag) => tag.tag_name.includes(String(tag_name)))
  return { data: is_all ? rows : { data: rows } } as ApiResult<Tag[]>
}

beforeEach(async () => {
  names = ['茶道', '徒步', '徒步摄影']
  handedBack = undefined
  stop = on('hobby.back', (tags) => (handedBack = tags.map(({ tag_name }) => tag_name)))
  query = vi.spyOn(formApi, 'hobbies').mockImplementation(async (params) => answer(params))
  const page = {
    setup() {
      interests = useInterests(['3', '1'])
      void interests.load()
      return () => null
    },
  }
  await openPages({ below: () => null, page })
})

afterEach(() => stop())

async function open(): Promise<void> {
  await pushPage('/page')
  await flushPromises()
}

async function search(text: string): Promise<void> {
  interests.searchText.value = text
  await interests.load()
}

it('hands the given interests back when nothing was changed', async () => {
  await open()
  await backPage()
  expect(handedBack).toEqual(['茶道', '徒步摄影'])
})

it('hands nothing back, and so wipes nothing, before the interests were read', async () => {
  query.mockRejectedValue(new Error('offline'))
  await open()
  expect(interests.status.value).toBe('failed')
  await backPage()
  expect(handedBack).toBeUndefined()
})

it('keeps the interests that a first search did not show', async () => {
  query.mockRejectedValueOnce(new Error('offline'))
  await open()
  await search('徒步')
  interests.toggle(interests.tags.value[0]!)
  await backPage()
  expect(handedBack).toEqual(['茶道', '徒步摄影', '徒步'])
})

it('remembers through searches what was picked and what was dropped', async () => {
  await open()
  await search('茶')
  interests.toggle(interests.tags.value[0]!)
  await search('')
  expect(interests.tags.value.map(({ checked }) => checked)).toEqual([false, false, true])
  await backPage()
  expect(handedBack).toEqual(['徒步摄影'])
})

it.each([
  ['', async () => ({}) as ApiResult],
  [', also when the answer is lost', () => Promise.reject(new Error('offline'))],
])('creates what a search did not find, beside the first of the others%s', async (_, answerAdd) => {
  const add = vi.spyOn(formApi, 'addHobby').mockReset().mockImplementation((tag) => {
    names.push((tag as { tag_name: string }).tag_name)
    return answerAdd()
  })
  await open()
  expect(interests.missing.value).toBe('')
  await search(' 帆船 ')
  expect(interests.missing.value).toBe('帆船')
  await Promise.all([interests.create(), interests.create()])
  expect(add).toHaveBeenCalledExactlyOnceWith({ tag_name: '帆船', type: 4, parent_id_arr: [90] })
  expect(interests.tags.value).toMatchObject([{ tag_name: '帆船', checked: false }])
})
