import { Resvg } from '@resvg/resvg-js'
import { expect, it } from 'vitest'
import { drawPicture, pictureCounts } from '.'

const names = Object.entries(pictureCounts).flatMap(([kind, count]) =>
  Array.from({ length: count }, (_, index) => `${kind}/${index + 1}`),
)

it('draws every picture as a small, sound SVG that has a size', () => {
  for (const name of names) {
    const body = String(drawPicture(name)?.body)
    expect(body, name).toMatch(/^<svg [^>]*\bwidth="\d+" height="\d+"/)
    expect(body.length, name).toBeLessThan(40_000)
    expect(() => new Resvg(body, { font: { loadSystemFonts: false } }), name).not.toThrow()
  }
})

it.each(['faces/61', 'posts/0', 'posts/01', 'posts', 'cats/1', 'constructor/1', ''])(
  'knows no picture "%s"',
  (name) => {
    expect(drawPicture(name)).toBeUndefined()
  },
)
