import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import PopupContainer from '@/shell/widgets/PopupContainer.vue'
import AppPermissionDialog from './AppPermissionDialog.vue'
import AppPublishFailurePopup from './AppPublishFailurePopup.vue'

vi.mock('@/services/tracking/autoTrack')

const state = { visible: true, title: '需要相机权限', content: '用于拍摄照片\n和扫描二维码' }

async function show(component: typeof AppPermissionDialog | typeof AppPublishFailurePopup) {
  const dialog = mount(component, { props: { state } })
  await flushPromises()
  return dialog
}

it.each([
  [AppPermissionDialog, '去设置', true],
  [AppPermissionDialog, '暂不开启', false],
  [AppPublishFailurePopup, '知道了', true],
])('answers once with the button that is pressed', async (component, text, answer) => {
  const dialog = await show(component)
  expect(dialog.text()).toContain(state.content)
  const buttons = dialog.findAll('button')
  await buttons.find((button) => button.text() === text)!.trigger('click')
  await dialog.setProps({ state: { ...state, visible: false } })
  await flushPromises()
  expect(dialog.emitted('close')).toEqual([[answer]])
})

it.each([[AppPermissionDialog], [AppPublishFailurePopup]])(
  'counts as refused when the popup goes away by itself',
  async (component) => {
    const dialog = await show(component)
    dialog.getComponent(PopupContainer).vm.close()
    await flushPromises()
    expect(dialog.emitted('close')).toEqual([[false]])
  },
)
