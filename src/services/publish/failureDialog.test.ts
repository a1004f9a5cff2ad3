import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { showPublishFailureDialog, usePublishFailureDialog } from './failureDialog'

it.each([
  ['tells the member of a failure as soon as a page can', '7', true],
  ['tells nobody else of it', '8', false],
])('%s', async (_case, userId, isTold) => {
  let failure!: ReturnType<typeof usePublishFailureDialog>
  const home = {
    setup() {
      failure = usePublishFailureDialog()
      return () => null
    },
  }
  await openPages({ other: () => null, home })
  store.commit('session/SET_SESSION', { userId: '7' })
  void showPublishFailureDialog(new Error('服务器忙'))
  store.commit('session/SET_SESSION', { userId })

  await pushPage('/home')
  await flushPromises()
  expect(failure.publishFailureDialog).toMatchObject({ content: '服务器忙', visible: isTold })
  failure.closePublishFailureDialog()
})
