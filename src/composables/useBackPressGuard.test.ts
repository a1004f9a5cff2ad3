import { nextTick, ref } from 'vue'
import { expect, it } from 'vitest'
import { backPage, pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { useBackPressGuard } from './useBackPressGuard'

it('holds the page while any predicate is true', async () => {
  const first = ref(true)
  const second = ref(false)
  const swipe = () => document.documentElement.style.overscrollBehaviorX
  const guarded = {
    setup() {
      useBackPressGuard(() => first.value)
      useBackPressGuard(() => second.value)
      return () => null
    },
  }
  await openPages({ home: () => null, guarded })
  await pushPage('/guarded')
  const page = topPage()!
  await nextTick()
  expect(swipe()).toBe('none')

  second.value = true
  first.value = false
  await pressBack()
  expect(topPage()).toBe(page)

  second.value = false
  await nextTick()
  expect(swipe()).toBe('')
  await pressBack()
  expect(topPage()?.route).toBe('home')

  await pushPage('/guarded')
  second.value = true
  await backPage()
  expect(topPage()?.route).toBe('home')
})
