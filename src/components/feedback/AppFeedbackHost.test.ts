import { flushPromises } from '@vue/test-utils'
import { h, onMounted, ref, useTemplateRef } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { useBackPressGuard } from '@/composables/useBackPressGuard'
import { feedback } from '@/services/feedback/feedback'
import { pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import PopupContainer from '@/shell/widgets/PopupContainer.vue'
import { store } from '@/store'
import AppFeedbackHost from './AppFeedbackHost.vue'

vi.mock('@/services/tracking/autoTrack')

const isHeld = ref(false)
const isSheetOpen = ref(false)
let pages: TestPages

/** Drawn when it opens, as most popups are. */
const Sheet = {
  setup() {
    const popup = useTemplateRef<InstanceType<typeof PopupContainer>>('popup')
    onMounted(() => popup.value!.open('bottom'))
    const onChange = ({ show }: { show: boolean }) => void (isSheetOpen.value = show)
    return () => h(PopupContainer, { ref: 'popup', onChange }, () => '更多')
  },
}

beforeEach(async () => {
  isHeld.value = isSheetOpen.value = false
  const page = (route: string) => ({
    setup() {
      useBackPressGuard(() => isHeld.value)
      return () => [h(AppFeedbackHost, { route }), isSheetOpen.value && h(Sheet)]
    },
  })
  pages = await openPages({ a: page('a'), b: page('b') })
})

function dialogOn(route: string) {
  return pages.wrapper.find(`[data-route="${route}"] [role="dialog"]`)
}

async function press(route: string, text: string): Promise<void> {
  const buttons = dialogOn(route).findAll('button')
  await buttons.find((button) => button.text() === text)!.trigger('click')
}

it('answers with the typed text, whichever button is pressed', async () => {
  for (const [text, confirm] of [['好', true], ['不', false]] as const) {
    const answer = feedback.modal({
      title: '备注',
      editable: true,
      inputValue: '王',
      confirmText: '好',
      cancelText: '不',
    })
    await flushPromises()
    const input = dialogOn('a').get('input')
    expect(input.element.value).toBe('王')
    await input.setValue('王总')
    await press('a', text)
    expect(await answer).toMatchObject({ confirm, cancel: !confirm, content: '王总' })
  }
})

it('asks nobody else what it has asked a member, but tells everybody what belongs to no page', async () => {
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '1' })
  const answer = feedback.confirm({ content: '确定删除【熊一诺】人脉数据 ?' })
  void feedback.modal({ title: '应用已更新', global: true })
  await flushPromises()
  await store.dispatch('session/clear')
  expect(await answer).toBe(false)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '2' })
  await store.dispatch('session/clear')
  await flushPromises()
  expect(dialogOn('a').text()).toContain('应用已更新')
  await press('a', '确定')
})

it('keeps what a member has typed until they sign in again', async () => {
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '1' })
  const answer = feedback.modal({ title: '群聊名称', editable: true })
  await flushPromises()
  await dialogOn('a').get('input').setValue('新群名')
  await store.dispatch('session/clear')
  await press('a', '确定')
  expect(await answer).toMatchObject({ confirm: true, content: '新群名' })
})

it('gives a back press to the dialog first, then to the page', async () => {
  await pushPage('/b')
  const answer = feedback.confirm({ title: '?' })
  await flushPromises()
  isHeld.value = true
  await pressBack()
  expect(dialogOn('b').exists()).toBe(true)

  isHeld.value = false
  await pressBack()
  expect(await answer).toBe(false)
  expect(topPage()?.route).toBe('b')
  await pressBack()
  expect(topPage()?.route).toBe('a')
})

it.each([
  ['a back press', pressBack],
  ['Escape', () => dialogOn('a').trigger('keydown', { key: 'Escape' })],
])('closes by %s before the sheet that it lies over', async (_, press) => {
  isSheetOpen.value = true
  await flushPromises()
  const answer = feedback.confirm({ title: '?' })
  await flushPromises()
  await press()
  expect(await answer).toBe(false)
  expect(isSheetOpen.value).toBe(true)
  await press()
  expect(isSheetOpen.value).toBe(false)
})

it('carries a global dialog over to the next page, where it can be answered', async () => {
  const answer = feedback.confirm({ title: '启动失败', global: true, showCancel: false })
  await flushPromises()
  expect(dialogOn('a').text()).toContain('启动失败')
  await pushPage('/b')
  await flushPromises()
  expect(dialogOn('b').findAll('button').map((button) => button.text())).toEqual(['确定'])
  await press('b', '确定')
  expect(await answer).toBe(true)
})

it('is declined by a tap beside a dialog that allows it', async () => {
  const answer = feedback.confirm({ title: '?', maskCloses: true })
  await flushPromises()
  await pages.wrapper.get('.van-overlay').trigger('click')
  expect(await answer).toBe(false)
})

it('is not closed by a tap beside any other dialog', async () => {
  const answer = feedback.confirm({ title: '?' })
  await flushPromises()
  await pages.wrapper.get('.van-overlay').trigger('click')
  expect(dialogOn('a').isVisible()).toBe(true)
  await press('a', '确定')
  expect(await answer).toBe(true)
})
