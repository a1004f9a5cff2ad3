import { spawn } from 'node:child_process'
import { once } from 'node:events'

/** Runs ffmpeg, which gets the pictures one after the other. The last option names the file that it makes. */
export async function runFfmpeg(options: string[], pictures: Iterable<Uint8Array>): Promise<void> {
  const ffmpeg = spawn('ffmpeg', options.join(' ').split(' '), { stdio: ['pipe', 'inherit', 'inherit'] })
  const ended = once(ffmpeg, 'close')
  for (const picture of pictures) {
    if (!ffmpeg.stdin.write(picture)) await once(ffmpeg.stdin, 'drain')
  }
  ffmpeg.stdin.end()
  const [code] = await ended
  if (code !== 0) throw new Error(`ffmpeg could not make ${options.at(-1)}`)
}
