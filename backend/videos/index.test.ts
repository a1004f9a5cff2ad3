// @vitest-environment node
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { startBackend } from '../testing'
import { findVideo, videos, type VideoName } from '.'
import { drawFrame } from './frame'

/** What the file says of itself; each value stands at a fixed distance behind the mark of its box. */
function readVideo(name: string) {
  const file = readFileSync(findVideo(name, 'mp4')!.path)
  const at = (mark: string) => file.indexOf(mark) + 4
  return {
    width: file.readUInt16BE(at('tkhd') + 76),
    height: file.readUInt16BE(at('tkhd') + 80),
    duration: Math.round(file.readUInt32BE(at('mvhd') + 16) / file.readUInt32BE(at('mvhd') + 12)),
    startsAtOnce: at('moov') < at('mdat'),
  }
}

it.each(Object.keys(videos) as VideoName[])('lists the video "%s" as its file is', (name) => {
  const { width, height, duration } = videos[name]
  expect(readVideo(name)).toEqual({ width, height, duration, startsAtOnce: true })
})

it('draws the frames of an uploaded video in its shape, also where the phone was held upright', async () => {
  const file = readFileSync(findVideo('rain', 'mp4')!.path)
  const folder = mkdtempSync(join(tmpdir(), 'videos-'))
  const path = join(folder, 'a.mp4')
  const { width, height } = videos.rain
  writeFileSync(path, file)
  expect(await drawFrame(path)).toContain(`width="${width}" height="${height}"`)

  file.writeInt32BE(0, file.indexOf('tkhd') + 44)
  writeFileSync(path, file)
  expect(await drawFrame(path)).toContain(`width="${height}" height="${width}"`)

  writeFileSync(path, 'no video')
  expect(await drawFrame(path)).toContain('width="640" height="360"')
  rmSync(folder, { recursive: true })
})

const address = '/storage/media.example/seed/videos/tea.mp4'

it('serves a piece of a video, and a picture taken from it', async () => {
  const { app } = startBackend()
  const piece = await app.request(address, { headers: { range: 'bytes=4-7' } })
  expect(piece.status).toBe(206)
  expect(piece.headers.get('content-type')).toBe('video/mp4')
  expect(await piece.text()).toBe('ftyp')

  const frame = await app.request(`${address}?x-oss-process=video/snapshot,t_1000,f_jpg,w_0,h_368`)
  expect(frame.headers.get('content-type')).toBe('image/webp')
  expect(await sharp(await frame.arrayBuffer()).metadata()).toMatchObject({ format: 'webp', height: 368 })
})

it.each(['cats', 'constructor', '../list'])('knows no video "%s"', (name) => {
  expect(findVideo(name, 'mp4')).toBeUndefined()
})
