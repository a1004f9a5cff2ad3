import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { openConcern } from './testing'
import { useEditor } from './useEditor'

it('keeps the form for an owner who has to sign in again, and closes it for anybody else', async () => {
  const { concern, state } = await openConcern(useEditor, { viewerId: '3' })
  const become = async (viewerId: string) => {
    Object.assign(state, { viewerId, isOwner: viewerId === '3' })
    await nextTick()
    return concern.isOpen
  }
  concern.open()
  expect(await become('')).toBe(true)
  expect(await become('3')).toBe(true)
  expect(await become('7')).toBe(false)
})
