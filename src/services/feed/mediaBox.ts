import { toRpx } from '@/services/viewport'
import type { FeedVideo } from './media'

/** The room that pictures and videos of the feed take, in design units. */
export interface Size {
  width: number
  height: number
}

const pictureSide = 550
const widestVideo = 680
const highestVideo = 640

/** A single picture is given a square until its size is known. */
export function feedPictureBox({ width, height }: Size = { width: 1, height: 1 }): Size {
  const scale = pictureSide / Math.max(width, height)
  return { width: width * scale, height: height * scale }
}

export function feedVideoBox({
  width,
  height,
  vertical,
}: Pick<FeedVideo, 'width' | 'height' | 'vertical'>): Size {
  if (!isKnown(width) || !isKnown(height)) return videoBox(vertical ? [9, 16] : [16, 9])
  return videoBox([width, height])
}

const isKnown = (side: number) => Number.isFinite(side) && side > 0

function videoBox([width, height]: [width: number, height: number]): Size {
  const scale = height > width ? highestVideo / height : widestVideo / width
  return { width: width * scale, height: height * scale }
}

/** Keeps its proportions where it has less room. */
export function boxStyle({ width, height }: Size) {
  return { width: toRpx(width), aspectRatio: `${width} / ${height}` }
}
