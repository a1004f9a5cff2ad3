import { watch, type Ref } from 'vue'

/**
 * Shows a list from its top, below the heads that stay, once it answers another question; 0 stands for none. Whoever
 * has pulled the page down to renew it reads on where they are.
 */
export function useListTop(list: Readonly<Ref<HTMLElement | null>>, question: () => unknown): void {
  const show = () => list.value?.getClientRects().length && showTop(list.value)
  watch(question, (_, former) => former !== 0 && show(), { flush: 'post' })
}

function showTop(list: HTMLElement): void {
  const heads: Element[] = []
  let scroller = list
  while (scroller === list || !isScroller(scroller)) {
    for (let head = scroller.previousElementSibling; head; head = head.previousElementSibling) {
      if (getComputedStyle(head).position === 'sticky') heads.push(head)
    }
    if (!scroller.parentElement) return
    scroller = scroller.parentElement
  }
  const hidden = () =>
    Math.max(scroller.getBoundingClientRect().top, ...heads.map((head) => head.getBoundingClientRect().bottom)) -
    list.getBoundingClientRect().top
  if (scroller.dataset.scroller === 'pulled' || hidden() <= 0) return
  // On iPhones the app keeps what is seen in its place, whenever it scrolls. That has to come first.
  scroller.dispatchEvent(new Event('scroll'))
  scroller.scrollTop -= hidden()
}

/** Pages stop scrolling while a popup lies over them. */
const isScroller = (element: HTMLElement) =>
  'scroller' in element.dataset || /auto|scroll/.test(getComputedStyle(element).overflowY)
