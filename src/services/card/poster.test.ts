/*
 * Draws a card on a mocked canvas and compares the texts that reach it, in the order they are
 * drawn. textsOn runs the drawing callback itself; positions, colours and pictures are not
 * checked.
 */
import { expect, it, vi } from 'vitest'
import { drawPicture } from '@/shell/canvas'
import { drawUserCard, type CardPosterInput } from './poster'

vi.mock('@/shell/canvas', () => ({
  // A rejected load is caught in draw, which then fills the portrait's box with a colour, so the
  // context below needs no drawImage.
  loadPicture: () => Promise.reject(new Error('no network')),
  drawPicture: vi.fn(),
  pageFonts: () => 'sans-serif',
}))

/** The texts of the picture, from top to bottom. */
async function textsOn(card: CardPosterInput, fromShareCode: boolean): Promise<string[]> {
  const texts: string[] = []
  const context = {
    scale() {},
    fillRect() {},
    // Width 0 always fits, so each text arrives whole and as one line.
    measureText: () => ({ width: 0 }),
    fillText: (text: string) => void (text && texts.push(text)),
  }
  vi.mocked(drawPicture).mockImplementation(async (_width, _height, draw) => {
    draw(context as never)
    return 'blob:card'
  })
  expect(await drawUserCard(card, { fromShareCode })).toBe('blob:card')
  return texts
}

const number = '13800200003'

// posterMobile turns 2 into 0 before the text is made, so both hide the number; a missing value
// shows it.
it.each([
  [undefined, number],
  [1, number],
  [0, '用户已隐藏'],
  ['0', '用户已隐藏'],
  [2, '用户已隐藏'],
])('shows the number where "show" is %j as %s, and always to those who have the code', async (shows, shown) => {
  const card = { name: '林晓彤', mobile: number, is_show_mobile: shows }
  expect(await textsOn(card, false)).toEqual(['林晓彤', shown, '--'])
  expect(await textsOn(card, true)).toEqual(['林晓彤', number, '--'])
})

it('tells who somebody is, where they come from and where they work', async () => {
  const company = { job_name: '总经理', company_name: '晓彤茶业', full_address: '广州市天河路1号' }
  const card = { name: '林晓彤', company, hometown: '广东省深圳市', province: '广东省' }
  const texts = ['林晓彤', '总经理', '晓彤茶业', '--', '家乡：深圳市', '广州市天河路1号']
  expect(await textsOn(card, false)).toEqual(texts)
})
