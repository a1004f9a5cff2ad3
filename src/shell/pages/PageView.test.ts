import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { onPageScroll, usePage } from './page'
import PageView from './PageView.vue'
import { openPages } from './testing'

it('tells how far it is scrolled, and scrolls to a place', async () => {
  const heard = vi.fn()
  let page!: ReturnType<typeof usePage>
  const { wrapper } = await openPages({
    long: {
      setup() {
        page = usePage()
        onPageScroll(heard)
        return () => h(PageView)
      },
    },
  })
  page.scrollTo(240, 'auto')
  await wrapper.get('.scroller').trigger('scroll')
  expect(heard).toHaveBeenLastCalledWith(240)
})
