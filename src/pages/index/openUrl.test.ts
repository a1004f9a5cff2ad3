import { expect, it } from 'vitest'
import { openPages } from '@/shell/pages/testing'
import { pushPage } from '@/shell/pages/stack'
import WebFrame from '@/shell/widgets/WebFrame.vue'
import OpenUrl from './openUrl.vue'

const route = 'pages/index/openUrl'

it.each([
  ['http://a.example/?b=c', 'http://a.example/?b=c'],
  ['tavlo.example', 'https://tavlo.example'],
  ['茶行.example/a?b=c', 'https://茶行.example/a?b=c'],
  ['javascript:alert(1.5)', ''],
  ['//a.example', ''],
  ['商会会长', ''],
])('shows for "%s" the page "%s"', async (url, src) => {
  const { wrapper } = await openPages({ home: { render: () => null }, [route]: OpenUrl })
  await pushPage(`/${route}?url=${encodeURIComponent(url)}`)
  expect(wrapper.getComponent(WebFrame).props('src')).toBe(src)
})
