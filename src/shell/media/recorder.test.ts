import { expect, it, vi } from 'vitest'
import { readFile } from '../files'
import { startRecording } from './recorder'

const [aac, mp4, webm] = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4', 'audio/webm;codecs=opus']

it.each([
  ['iPhones', [aac, mp4, webm], 'audio/mp4'],
  ['browsers that put the sound of WebM into mp4 files', [mp4, webm], 'audio/webm'],
  ['browsers that know no more than mp4', [mp4], 'audio/mp4'],
])('records on %s what tells by its type whether iPhones play it', async (_, known, type) => {
  class Recorder {
    static isTypeSupported = (kind: string) => known.includes(kind)
    state = 'recording'
    onstop = () => {}
    start = () => {}
    stop = () => this.onstop()
  }
  class Meter {
    createAnalyser = () => ({})
    createMediaStreamSource = () => ({ connect: () => {} })
    close = () => {}
  }
  vi.stubGlobal('MediaRecorder', Recorder)
  vi.stubGlobal('AudioContext', Meter)
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: async () => ({ getTracks: () => [] }) } })
  const recording = await startRecording()
  expect((await readFile(await recording.stop())).type).toBe(type)
})
