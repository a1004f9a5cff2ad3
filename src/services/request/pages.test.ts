import { expect, it } from 'vitest'
import { toPage } from './pages'

it.each([
  [[1, 2], { items: [1, 2], page: 1, lastPage: 1, total: 2 }],
  [
    { data: [1], current_page: '2', last_page: 3, total: '21' },
    { items: [1], page: 2, lastPage: 3, total: 21 },
  ],
  [[1, null], { items: [1], page: 1, lastPage: 1, total: 1 }],
  [{ data: [null, 1] }, { items: [1], page: 1, lastPage: 1, total: 0 }],
  [null, { items: [], page: 1, lastPage: 1, total: 0 }],
  [{ data: {}, current_page: 0 }, { items: [], page: 1, lastPage: 1, total: 0 }],
])('reads %j as a page', (answer, page) => {
  expect(toPage(answer)).toEqual(page)
})
