import { expect, it } from 'vitest'
import { parsePageUrl } from './url'

it.each([
  ['/pages/index/index', {}],
  ['/a?', {}],
  ['/a?id=5&name=%E6%9D%8E%20%E5%9B%9B', { id: '5', name: '李 四' }],
  ['/a?sum=1+1', { sum: '1+1' }],
  ['/a?url=https%3A%2F%2Fx.cn%2F%3Fq%3D%2525', { url: 'https://x.cn/?q=%25' }],
  ['/a?code=YQ==&b', { code: 'YQ==', b: '' }],
  ['/a?share=100%&cut=%E4%B8', { share: '100%', cut: '%E4%B8' }],
  ['/a?next=/b?c=1', { next: '/b?c=1' }],
])('reads the query of %s', (url, query) => {
  expect(parsePageUrl(url).query).toEqual(query)
})

it('names a route without its leading slash', () => {
  expect(parsePageUrl('/pages/index/index?id=5').route).toBe('pages/index/index')
})
