/*
 * Checks that each listed picture is an SVG with a size and a modest length that a real renderer
 * accepts, and that unknown names give undefined.
 */
import { Resvg } from '@resvg/resvg-js'
import { expect, it } from 'vitest'
import { drawPicture, pictureNames } from '.'

it('draws every picture as a small, sound SVG that has a size', () => {
  for (const name of pictureNames) {
    const body = String(drawPicture(name)?.body)
    expect(body, name).toMatch(/^<svg [^>]*\bwidth="\d+" height="\d+"/)
    expect(body.length, name).toBeLessThan(40_000)
    expect(() => new Resvg(body, { font: { loadSystemFonts: false } }), name).not.toThrow()
  }
})

// Covers numbers past the end, zero, leading zeros and inherited property names.
it.each(['faces/61', 'harbour/0', 'harbour/01', 'harbour', 'cats/1', 'constructor/1', ''])(
  'knows no picture "%s"',
  (name) => {
    expect(drawPicture(name)).toBeUndefined()
  },
)
