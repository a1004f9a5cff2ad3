interface DetectedCode {
  rawValue: string
}

interface BarcodeDetector {
  detect(picture: ImageData): Promise<DetectedCode[]>
}

declare global {
  interface Window {
    /** Some browsers on Android have it. */
    BarcodeDetector?: new (options: { formats: string[] }) => BarcodeDetector
  }
}

let canvas: HTMLCanvasElement | undefined

interface Size {
  width: number
  height: number
}

/** The text of the QR code in a picture, which is looked at no larger than given; nothing when there is none. */
export async function readQrCode(
  source: CanvasImageSource,
  size: Size,
  longestSide: number,
): Promise<string | undefined> {
  const picture = pixelsOf(source, size, longestSide)
  return (await askPhone(picture).catch(() => undefined)) ?? readPixels(picture)
}

/** Fails where the browser has no detector, and on phones without the service behind it. */
async function askPhone(picture: ImageData): Promise<string | undefined> {
  const detector = new window.BarcodeDetector!({ formats: ['qr_code'] })
  const [code] = await detector.detect(picture)
  return code?.rawValue
}

async function readPixels({ data, width, height }: ImageData): Promise<string | undefined> {
  const { default: jsQR } = await import('jsqr')
  return jsQR(data, width, height, { inversionAttempts: 'dontInvert' })?.data
}

function pixelsOf(source: CanvasImageSource, size: Size, longestSide: number): ImageData {
  canvas ??= document.createElement('canvas')
  const scale = Math.min(1, longestSide / Math.max(size.width, size.height))
  const [width, height] = [Math.round(size.width * scale), Math.round(size.height * scale)]
  Object.assign(canvas, { width, height })
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  // Clear pictures would be black, as their codes are.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, width, height)
  context.drawImage(source, 0, 0, width, height)
  return context.getImageData(0, 0, width, height)
}
