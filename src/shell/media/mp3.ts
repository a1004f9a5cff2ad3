import { createEncoder } from 'wasm-media-encoders'
import encoderUrl from 'wasm-media-encoders/wasm/mp3?url'
import { ShellError } from '../errors'
import { readFile, registerFile } from '../files'

const sampleRate = 44_100

/** Makes an mp3 file of a recording, as no browser records one. The bitrate is in kilobits a second. */
export async function convertToMp3(path: string, bitrate: 48 | 192): Promise<string> {
  try {
    const recording = await readFile(path)
    const [encoder, samples] = await Promise.all([openEncoder(bitrate), samplesOf(recording)])
    const parts: Uint8Array<ArrayBuffer>[] = []
    for (let start = 0; start < samples.length; start += sampleRate) {
      // The encoder uses its memory again.
      parts.push(new Uint8Array(encoder.encode([samples.subarray(start, start + sampleRate)])))
      // A minute takes a slow phone some seconds, in which it has to answer touches.
      await new Promise((resolve) => setTimeout(resolve))
    }
    parts.push(new Uint8Array(encoder.finalize()))
    return registerFile(new File(parts, 'voice.mp3', { type: 'audio/mpeg' }))
  } catch (cause) {
    throw new ShellError('convertToMp3:fail', '录音处理失败，请重试', { cause })
  }
}

async function openEncoder(bitrate: 48 | 192) {
  const code = await fetch(encoderUrl)
  const encoder = await createEncoder('audio/mpeg', await code.arrayBuffer())
  encoder.configure({ channels: 1, sampleRate, bitrate })
  return encoder
}

async function samplesOf(recording: Blob): Promise<Float32Array> {
  const decoder = new OfflineAudioContext(1, 1, sampleRate)
  const sound = await decoder.decodeAudioData(await recording.arrayBuffer())
  return sound.getChannelData(0)
}
