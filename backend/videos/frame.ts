import { readFile } from 'node:fs/promises'

/** The shape of a video, which stands at fixed distances behind the mark of a track that has a picture. */
function shapeOf(file: Buffer): { width: number; height: number } {
  for (let mark = file.indexOf('tkhd'); mark >= 0; mark = file.indexOf('tkhd', mark + 4)) {
    const start = mark + 4 + (file[mark + 4] ? 12 : 0)
    if (file.length < start + 84) break
    const [width, height] = [file.readUInt16BE(start + 76), file.readUInt16BE(start + 80)]
    // Phones that were held upright film lying down, and tell to turn the picture.
    const isTurned = !file.readInt32BE(start + 40)
    if (width && height) return isTurned ? { width: height, height: width } : { width, height }
  }
  return { width: 640, height: 360 }
}

/** Nothing here can look into a video that a member has uploaded: all its frames are one ground in its shape. */
export async function drawFrame(path: string): Promise<string> {
  const { width, height } = shapeOf(await readFile(path))
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">` +
    '<linearGradient id="a" x2="0" y2="1"><stop stop-color="#33415c"/><stop offset="1" stop-color="#141c2b"/>' +
    `</linearGradient><path fill="url(#a)" d="M0 0h${width}v${height}H0z"/></svg>`
  )
}
