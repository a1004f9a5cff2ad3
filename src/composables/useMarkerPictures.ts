import { onScopeDispose, shallowRef, watch, type ShallowRef } from 'vue'
import {
  localMarkerAvatar,
  markerBaseSize,
  markerPixelSize,
  type MapMarker,
} from '@/services/map/markers'
import { drawPicture, loadPicture } from '@/shell/canvas'

/** Lengths for a face of 144 units; the picture is shown at `shownSize`. */
const picture = { width: 240, height: 204 }
const shownSize = { width: 67, height: 57 }
const face = { side: 144, left: 48 }
const nameBox = { top: 148, bottom: 200, padding: 12, corner: 8, fontSize: 42 }

const pause = 80
/** Each face is drawn once with its name, whichever map shows it. */
const pictures = new Map<string, string>()

/**
 * The markers with their faces and names drawn as one picture each. Answers keep coming in the order of the
 * changes; while suspended, the markers drawn last stay.
 */
export function useMarkerPictures(
  markers: () => readonly MapMarker[],
  isSuspended: () => boolean = () => false,
): Readonly<ShallowRef<readonly MapMarker[]>> {
  const drawn = shallowRef<readonly MapMarker[]>([])
  let batch = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  let running = Promise.resolve()

  async function draw(list: readonly MapMarker[], signal: AbortSignal): Promise<void> {
    const finished: MapMarker[] = []
    for (const marker of list) {
      if (signal.aborted) return
      finished.push(await withPicture(marker))
    }
    if (!signal.aborted) drawn.value = finished
  }

  function drop(): void {
    batch.abort()
    clearTimeout(timer)
  }

  watch(
    [markers, isSuspended],
    ([list, suspended]) => {
      drop()
      if (suspended) return
      const { signal } = (batch = new AbortController())
      timer = setTimeout(() => (running = running.then(() => draw(list, signal))), pause)
    },
    { immediate: true },
  )
  onScopeDispose(drop)
  return drawn
}

/** Pins stay as they are; a face that can't be drawn keeps its plain picture and its label. */
async function withPicture(marker: MapMarker): Promise<MapMarker> {
  const { label, ...plain } = marker
  const isPerson = marker.width === markerBaseSize && marker.height === markerBaseSize
  if (!label?.content || !isPerson) return marker
  const key = `${marker.iconPath}\n${label.content}`
  try {
    const iconPath = pictures.get(key) ?? (await drawPerson(marker.iconPath, label.content))
    pictures.set(key, iconPath)
    return { ...plain, ...shownSize, iconPath }
  } catch (error) {
    console.warn('[contact-marker] 姓名标注绘制失败', error)
    return marker
  }
}

async function drawPerson(iconPath: string, name: string): Promise<string> {
  const icon = await loadPicture(iconPath).catch(() => loadPicture(localMarkerAvatar))
  const scale = markerPixelSize() / face.side
  const [width, height] = [Math.round(picture.width * scale), Math.round(picture.height * scale)]
  return drawPicture(width, height, (context) => {
    context.scale(scale, scale)
    drawFace(context, icon)
    drawName(context, name)
  })
}

function drawFace(context: CanvasRenderingContext2D, icon: HTMLImageElement): void {
  const { side, left } = face
  const cut = Math.min(icon.naturalWidth, icon.naturalHeight)
  const [x, y] = [(icon.naturalWidth - cut) / 2, (icon.naturalHeight - cut) / 2]
  context.save()
  context.beginPath()
  context.arc(left + side / 2, side / 2, side / 2, 0, 2 * Math.PI)
  context.clip()
  context.drawImage(icon, x, y, cut, cut, left, 0, side, side)
  context.restore()
}

function drawName(context: CanvasRenderingContext2D, name: string): void {
  const { top, bottom, padding, corner, fontSize } = nameBox
  context.font = `${fontSize}px sans-serif`
  const width = Math.min(picture.width, Math.ceil(context.measureText(name).width) + 2 * padding)
  context.fillStyle = '#fff'
  context.beginPath()
  context.roundRect((picture.width - width) / 2, top, width, bottom - top, corner)
  context.fill()
  context.fillStyle = '#000'
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  context.fillText(name, picture.width / 2, (top + bottom) / 2, width - 2 * padding)
}
