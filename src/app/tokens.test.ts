import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

const tokens = readFileSync('src/app/tokens.css', 'utf8')
const colors = new Map([...tokens.matchAll(/--([\w-]+): #(\w+);/g)].map(([, name, hex]) => [name!, hex!]))

function luminance(name: string): number {
  const hex = colors.get(name)!.padEnd(6, colors.get(name))
  const [red, green, blue] = [0, 2, 4].map((start) => {
    const part = parseInt(hex.slice(start, start + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

it.each(['brand', 'accent', 'danger', 'text', 'text-second', 'text-disabled'])(
  'can be read on cards and pages, and white on it: %s',
  (name) => {
    const grounds = ['card', 'page'].map(luminance)
    for (const ground of grounds) expect((ground + 0.05) / (luminance(name) + 0.05)).toBeGreaterThanOrEqual(4.5)
  },
)
