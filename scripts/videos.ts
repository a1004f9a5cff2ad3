// Films the scenes of art/videos: `npm run videos`, or `npm run videos tea rain` for some of them. Also records the
// sound by which the app tells of a notice.
// Needs ffmpeg and, for the words in the scenes, the font "Noto Sans CJK SC".
import { rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Resvg } from '@resvg/resvg-js'
import type { Scene } from '../art/videos/scene'
import { scenes } from '../art/videos/scenes'
import { play, rate, strings } from '../art/videos/sound'
import { runFfmpeg } from './ffmpeg'

const framesPerSecond = 25
const scale = 1.28
const folder = 'backend/videos/files'
const soundFile = join(tmpdir(), `sound-${process.pid}`)

/** One picture of a film as red, green, blue and alpha; the whole film goes from 0 to 1. */
function drawFrame({ draw, start, stage }: Scene, place: number): Uint8Array {
  const size = `width="${stage.width}" height="${stage.height}"`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${draw((start + place) % 1)}</svg>`
  // Looking for fonts takes longer than most pictures.
  const font = { loadSystemFonts: svg.includes('<text') }
  return new Resvg(svg, { font, fitTo: { mode: 'zoom', value: scale } }).render().pixels
}

/** What tells ffmpeg that pictures of this size come in through the pipe. */
function picturesOf({ stage }: Scene): string {
  const size = `${stage.width * scale}x${stage.height * scale}`
  return `-y -v error -f rawvideo -pix_fmt rgba -s ${size} -r ${framesPerSecond} -i -`
}

function soundOf({ sound, seconds, start }: Scene): string {
  if (!sound) return '-an'
  writeFileSync(soundFile, play(sound, seconds, start))
  return `-f f32le -ar ${rate} -ac 1 -i ${soundFile} -c:a aac -b:a 48k`
}

const colors =
  '-vf scale=out_color_matrix=bt709:out_range=tv,format=yuv420p' +
  ' -colorspace bt709 -color_primaries bt709 -color_trc bt709'
const codec = '-c:v libx264 -preset slower -tune animation -crf 31 -g 400'
// Players can start before the whole file is there when its index comes first.
const container = '-movflags +faststart -fflags +bitexact'

function* film(scene: Scene): Iterable<Uint8Array> {
  const count = scene.seconds * framesPerSecond
  for (let index = 0; index < count; index++) yield drawFrame(scene, index / count)
}

async function recordNoticeSound(): Promise<void> {
  const notes = strings({ notes: '0 5 . . . .', root: 880, volume: 0.5, ring: 0.45 })
  writeFileSync(soundFile, play([notes], 0.7, 0))
  const file = 'public/static/app/inform.mp3'
  await runFfmpeg([`-y -v error -f f32le -ar ${rate} -ac 1 -i ${soundFile} -b:a 48k -fflags +bitexact`, file], [])
}

const wanted = process.argv.slice(3)
try {
  for (const [name, scene] of Object.entries<Scene>(scenes)) {
    if (wanted.length && !wanted.includes(name)) continue
    const file = `${folder}/${name}`
    await runFfmpeg([picturesOf(scene), soundOf(scene), colors, codec, container, `${file}.mp4`], film(scene))
    await runFfmpeg([picturesOf(scene), '-frames:v 1 -q:v 78', `${file}.webp`], [drawFrame(scene, 0)])
    console.log(name)
  }
  await recordNoticeSound()
} finally {
  rmSync(soundFile, { force: true })
}

const list = Object.entries<Scene>(scenes).map(([name, { about, stage, seconds }]) => {
  const [width, height] = [stage.width * scale, stage.height * scale]
  return [name, { about, width, height, duration: seconds }]
})
writeFileSync('backend/videos/list.json', `${JSON.stringify(Object.fromEntries(list), null, 2)}\n`)
