import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import CommentBar from './CommentBar.vue'

it('sends what was typed at once, and what stands there by itself only after a double tap is over', async () => {
  vi.useFakeTimers()
  const bar = mount(CommentBar, { props: { modelValue: '', placeholder: '', canSend: true } })
  const follow = (modelValue: unknown) => bar.setProps({ modelValue: String(modelValue) })
  const tap = () => bar.get('.send').trigger('click')
  const sent = () => bar.emitted('send')?.length

  await bar.get('textarea').setValue('谢谢！')
  await follow(bar.emitted('update:modelValue')![0])
  await tap()
  expect(sent()).toBe(1)

  await follow('写到一半')
  await tap()
  expect(sent()).toBe(1)
  vi.advanceTimersByTime(500)
  await tap()
  expect(sent()).toBe(2)

  await follow('又一段')
  await bar.get('textarea').setValue('又一段话')
  await tap()
  expect(sent()).toBe(3)
  vi.useRealTimers()
})
