// @vitest-environment node
import { readFileSync } from 'node:fs'
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { startBackend } from '../testing'
import { findVideo, videos, type VideoName } from '.'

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
