// Draws the app's own pictures: `npm run pictures`. Their words need the font "Noto Sans CJK SC".
import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { drawPng, drawSvg } from '../art/draw'
import { pictures } from '../art/manifest'

for (const [path, picture] of Object.entries(pictures)) {
  const file = `public${path}`
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, path.endsWith('.svg') ? drawSvg(picture) : drawPng(picture))
}
console.log(`${Object.keys(pictures).length} pictures drawn into public`)
