import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import AppRichTextView from './AppRichTextView.vue'

const show = (props: InstanceType<typeof AppRichTextView>['$props']) => mount(AppRichTextView, { props })

it.each([
  [{ loading: true, content: '<p>条款</p>' }, '正在加载内容…'],
  [{ content: ' \n' }, '暂无数据'],
  [{ content: '', failure: '网络不可用' }, '网络不可用重新加载'],
  [{ content: '<p>条款</p>', failure: '网络不可用' }, '网络不可用重新加载条款'],
])('says for %j: %s', (props, text) => {
  expect(show(props).text()).toBe(text)
})

it.each([
  ['16px', '16px'],
  ['1.2em', '1.2em'],
  ['16', '14px'],
  ['large', '14px'],
])('takes the size %s as %s', (fontSize, shown) => {
  const { style } = show({ content: '条款', fontSize }).get<HTMLElement>('.rich-text').element
  expect([style.fontSize, style.lineHeight]).toEqual([shown, '1.75'])
})

it.each(['<a href=', '<a class="link" target="_blank"\nhref='])('opens the link %j on a page of its own', async (link) => {
  const push = vi.spyOn(navigation, 'push').mockReset().mockResolvedValue()
  const view = show({ content: `<p>隐私声明：${link}"https://a.example/?a=1&amp;b=2"><b>微信</b></a></p>` })
  await view.get('.rich-text').trigger('click')
  expect(push).not.toHaveBeenCalled()
  await view.get('b').trigger('click')
  expect(push).toHaveBeenCalledWith('/pages/index/openUrl', { url: 'https://a.example/?a=1&b=2' })
})
