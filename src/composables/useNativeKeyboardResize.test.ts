/*
 * Mounts a component around the composable and records its flag at mount, after the wish is
 * switched on and after it is switched off: on iOS it stays true once set, on Android it remains
 * false.
 */
import { mount } from '@vue/test-utils'
import { nextTick, ref } from 'vue'
import { expect, it } from 'vitest'
import { setPhone } from '@/shell/phone'
import { useNativeKeyboardResize } from './useNativeKeyboardResize'

it.each([
  ['ios', [false, true, true]],
  ['Android', [false, false, false]],
] as const)('on %s, from when it is wanted', async (os, expected) => {
  setPhone({ os })
  const isWanted = ref(false)
  let isApplied = ref(false) as Readonly<typeof isWanted>
  mount({ setup: () => ((isApplied = useNativeKeyboardResize(isWanted)), () => null) })
  const seen = [isApplied.value]
  for (const wanted of [true, false]) {
    isWanted.value = wanted
    await nextTick()
    seen.push(isApplied.value)
  }
  expect(seen).toEqual(expected)
})
