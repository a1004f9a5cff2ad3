import { ShellError } from '../errors'
import { simulation } from '../host/simulation'
import { askForPermissions } from '../permissions'
import { readQrCode } from './readQrCode'

/** Enough for a code that fills a part of the picture. */
const wanted: MediaTrackConstraints = { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } }
/** A larger picture takes longer to read than the member holds the phone still. */
const longestSide = 800
/** Milliseconds between two looks, for the phone to draw in. */
const pause = 100

interface Answers {
  found(text: string): void
  failed(error: unknown): void
}

/** Shows what the camera sees and looks for a QR code in it. The returned function ends that and frees the camera. */
export function watchForCode(video: HTMLVideoElement, { found, failed }: Answers): () => void {
  let isOver = false
  let release = () => {}

  async function watch(): Promise<void> {
    const stream = await openCamera()
    release = () => stream.getTracks().forEach((track) => track.stop())
    if (isOver) return release()
    video.srcObject = stream
    await video.play()
    while (!isOver) {
      const { videoWidth: width, videoHeight: height } = video
      const text = width ? await readQrCode(video, { width, height }, longestSide) : undefined
      if (text !== undefined && !isOver) return found(text)
      await new Promise((resolve) => setTimeout(resolve, pause))
    }
  }

  watch().catch((error) => isOver || failed(error))
  return () => {
    isOver = true
    release()
    video.srcObject = null
  }
}

async function openCamera(): Promise<MediaStream> {
  // A pretended phone asks here, as a real one does when its camera is opened.
  const [state] = simulation ? await askForPermissions(['android.permission.CAMERA']) : ['granted']
  if (state !== 'granted') throw refusal()
  try {
    return await navigator.mediaDevices.getUserMedia({ video: wanted })
  } catch (cause) {
    if (cause instanceof DOMException && cause.name === 'NotAllowedError') throw refusal(cause)
    throw new ShellError('scanCode:fail no camera', '相机暂时无法使用', { cause })
  }
}

const refusal = (cause?: unknown) =>
  new ShellError('scanCode:fail camera permission denied', '没有相机权限', { cause })
