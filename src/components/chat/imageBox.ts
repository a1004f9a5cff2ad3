import { getViewportInfo } from '@/services/viewport'

/** Pixels, also as a text, or design units: 200, "200px", "400rpx". */
export type Length = string | number

/** 0 for what gives no number. */
export function pixelsOf(length: Length | false): number {
  const number = parseInt(String(length)) || 0
  return String(length).includes('rpx') ? number * getViewportInfo().rpxRatio : number
}

export interface Size {
  width: number
  height: number
}

/** Keeps the proportions; a limit of 0 is none. */
export function scaledDown({ width, height }: Size, limits: Size): Size {
  const scale = Math.min(1, (limits.width || width) / width, (limits.height || height) / height)
  return width && height ? { width: width * scale, height: height * scale } : { width, height }
}

const thinnest = 0.3

/**
 * The room of a picture in a message. It is known before the picture is there, so that nothing moves when it comes.
 * What is very long or very flat shows its middle.
 */
export function messagePictureBox({ width, height }: Size, longest: number): Size {
  if (!(width > 0 && height > 0)) return { width: longest * 0.75, height: longest * 0.75 }
  const scaled = scaledDown({ width, height }, { width: longest, height: longest })
  const roomy = (side: number) => Math.round(Math.max(side, longest * thinnest))
  return { width: roomy(scaled.width), height: roomy(scaled.height) }
}

/** The room of a video, in design units. */
export function messageVideoBox({ width, height }: Size): Size {
  if (!(width > 0 && height > 0)) return { width: 340, height: 255 }
  const ratio = width / height
  const between = (least: number, side: number, most: number) => Math.min(most, Math.max(least, Math.round(side)))
  return ratio < 1
    ? { width: between(220, 400 * ratio, 320), height: 400 }
    : { width: 360, height: between(210, 360 / ratio, 300) }
}
