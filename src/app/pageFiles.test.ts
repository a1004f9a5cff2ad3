import { expect, it } from 'vitest'
import { routes, sharedPages } from '@/services/routes'
import { pageFiles } from './pageFiles'

it('finds the file of every page', () => {
  const found = Object.keys(routes).filter((route) => `../${sharedPages[route] ?? route}.vue` in pageFiles)
  expect(found).toEqual(Object.keys(routes))
})
