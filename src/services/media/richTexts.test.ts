import { describe, expect, it, vi } from 'vitest'
import { fitRichTextImages, richTextRpxToPx } from './richTexts'

const style = 'max-width:100% !important;height:auto !important;box-sizing:border-box;'

describe('fitRichTextImages', () => {
  it.each([
    ['<img src="a>b.png">', `<img src="a>b.png" style="${style}">`],
    ['<IMAGE src="a.png"/>', `<IMAGE src="a.png"/ style="${style}">`],
    [`<img style = 'width:9px; ; ' alt="">`, `<img style='width:9px;${style}' alt="">`],
    ['<p style="color:red">a</p>', '<p style="color:red">a</p>'],
    [
      '<img style="MAX-WIDTH: 100% !important; height: auto !important; box-sizing: border-box">',
      '<img style="MAX-WIDTH: 100% !important; height: auto !important; box-sizing: border-box">',
    ],
  ])('turns %s into %s, once', (html, expected) => {
    expect(fitRichTextImages(html)).toBe(expected)
    expect(fitRichTextImages(expected)).toBe(expected)
  })
})

describe('richTextRpxToPx', () => {
  it.each([
    [375, '375px'],
    [414, '414px'],
    [768, '375px'],
  ])('in a window %d wide makes 750rpx %s', (width, expected) => {
    vi.stubGlobal('innerWidth', width)
    expect(richTextRpxToPx('<p style="width:750 rpx">')).toBe(`<p style="width:${expected}">`)
  })

  it('is not held up by an endless number', () => {
    const number = '1'.repeat(100_001)
    const start = performance.now()
    expect(richTextRpxToPx(number)).toBe(number)
    expect(performance.now() - start).toBeLessThan(2000)
  })

  it('takes another conversion, and fits the pictures', () => {
    const html = richTextRpxToPx('<img style="width:1.5rpx">', (units) => units * 2)
    expect(html).toBe(`<img style="width:3px;${style}">`)
    expect(richTextRpxToPx(null)).toBe('')
  })
})
