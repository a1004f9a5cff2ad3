// Draws the app's own pictures, and those of the local server's world that are full of words: `npm run pictures`.
// Needs ffmpeg and the font "Noto Sans CJK SC".
import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { Resvg } from '@resvg/resvg-js'
import { drawPng, drawSvg } from '../art/draw'
import { pictures } from '../art/manifest'
import { drawPicture, pictureNames } from '../backend/pictures'
import { isPrinted, printedFile } from '../backend/pictures/pixels'
import { runFfmpeg } from './ffmpeg'

for (const [path, picture] of Object.entries(pictures)) {
  const file = `public${path}`
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, path.endsWith('.svg') ? drawSvg(picture) : drawPng(picture))
}
console.log(`${Object.keys(pictures).length} pictures drawn into public`)

for (const name of pictureNames.filter(isPrinted)) {
  const png = new Resvg(String(drawPicture(name)!.body)).render().asPng()
  await runFfmpeg(['-y -v error -f image2pipe -i - -q:v 78', printedFile(name)], [png])
}
