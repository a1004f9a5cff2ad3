import { ShellError } from '../errors'
import { registerFile } from '../files'

export interface Recording {
  /** How loud it is now, from 0 to 1. */
  level(): number
  /** The file that was made of it. */
  stop(): Promise<string>
  cancel(): void
}

/**
 * Every phone plays the first. WebM comes before the last, which holds the same sound as WebM where a browser can't
 * make the first: whoever reads the file's type would take it for one that iPhones play.
 */
const kinds = [
  { type: 'audio/mp4;codecs=mp4a.40.2', ending: 'm4a' },
  { type: 'audio/webm;codecs=opus', ending: 'webm' },
  { type: 'audio/mp4', ending: 'm4a' },
]
/** Enough for a voice. */
const audioBitsPerSecond = 32_000

/** Fails with "permission denied" when the member keeps the microphone from the app. */
export async function startRecording(): Promise<Recording> {
  const kind = window.MediaRecorder && kinds.find(({ type }) => MediaRecorder.isTypeSupported(type))
  if (!kind || !navigator.mediaDevices) throw new ShellError('startRecord:fail not supported', '当前手机暂不支持录音')
  const stream = await openMicrophone()
  const recorder = new MediaRecorder(stream, { mimeType: kind.type, audioBitsPerSecond })
  const parts: Blob[] = []
  const ended = new Promise<void>((resolve) => (recorder.onstop = () => resolve()))
  const meter = createMeter(stream)
  recorder.ondataavailable = ({ data }) => parts.push(data)
  recorder.start()

  function end(): void {
    // A call or another app may have ended it already.
    if (recorder.state !== 'inactive') recorder.stop()
    stream.getTracks().forEach((track) => track.stop())
    meter.close()
  }

  return {
    level: meter.level,
    cancel: end,
    async stop() {
      end()
      await ended
      const [type] = kind.type.split(';')
      return registerFile(new File(parts, `voice.${kind.ending}`, { type }))
    },
  }
}

async function openMicrophone(): Promise<MediaStream> {
  try {
    return await navigator.mediaDevices.getUserMedia({ audio: true })
  } catch (cause) {
    const isRefused = cause instanceof DOMException && cause.name === 'NotAllowedError'
    throw isRefused
      ? new ShellError('startRecord:fail microphone permission denied', '没有麦克风权限', { cause })
      : new ShellError('startRecord:fail no microphone', '麦克风暂时无法使用', { cause })
  }
}

function createMeter(stream: MediaStream) {
  const context = new AudioContext()
  const analyser = context.createAnalyser()
  const samples = new Uint8Array(analyser.fftSize)
  context.createMediaStreamSource(stream).connect(analyser)
  return {
    level(): number {
      analyser.getByteTimeDomainData(samples)
      // Silence is 128. Voices seldom reach a third of the range.
      const loudest = Math.max(...samples.map((sample) => Math.abs(sample - 128)))
      return Math.min(1, (loudest / 128) * 3)
    },
    close: () => void context.close(),
  }
}
