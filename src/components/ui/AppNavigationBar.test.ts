import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import type { ViewportInfo } from '@/services/viewport'
import { store } from '@/store'
import AppNavigationBar from './AppNavigationBar.vue'

it.each<[Partial<ViewportInfo> | null, string[]]>([
  [null, ['0px', '44px', '0px']],
  [{ statusBarHeight: -1, navigationContentHeight: 0, capsuleRightSpace: -1 }, ['0px', '44px', '0px']],
  [{ statusBarHeight: 24, navigationContentHeight: 30, capsuleRightSpace: 97 }, ['24px', '40px', '97px']],
  [{ statusBarHeight: 47, navigationContentHeight: 48 }, ['47px', '48px', '0px']],
])('follows the viewport %j', async (info, expected) => {
  const bar = mount(AppNavigationBar, { props: { reserveCapsule: true } })
  store.commit('app/SET_VIEWPORT_INFO', info)
  await nextTick()
  const [spacer, row] = bar.findAll<HTMLElement>('header > div').map(({ element }) => element.style)
  expect([spacer?.height, row?.height, row?.paddingRight]).toEqual(expected)
})
