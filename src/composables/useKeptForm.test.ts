import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { ref } from 'vue'
import { pressBack } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { useKeptForm } from './useKeptForm'

const isUnsent = ref(true)
const form = ref({ name: '', avatar: '', tags: [] as string[], note: '' })

/** As the app does it when it is opened anew; the server has a note of its own meanwhile. */
async function open(): Promise<void> {
  form.value = { name: '', avatar: 'old', tags: [], note: '新' }
  const page = {
    setup() {
      useKeptForm(() => form.value, () => isUnsent.value)()
      return () => null
    },
  }
  await openPages({ home: () => null, form: page }, { history: memoryHistory(['/home', '/form?id=1']) })
}

async function type(): Promise<void> {
  await open()
  Object.assign(form.value, { name: '老张', avatar: 'blob:picked', tags: ['客户'] })
  await flushPromises()
}

it('fills in again what was typed before the phone threw the app away', async () => {
  await type()
  await open()
  expect(form.value).toEqual({ name: '老张', avatar: 'old', tags: ['客户'], note: '新' })
})

it.each([
  ['the form was sent', async () => void (isUnsent.value = false)],
  ['the page was left', pressBack],
])('forgets it when %s', async (_, end) => {
  isUnsent.value = true
  await type()
  await end()
  await flushPromises()
  await open()
  expect(form.value.name).toBe('')
})
