import { onScopeDispose, shallowRef, watch, type ShallowRef } from 'vue'
import {
  localMarkerAvatar,
  markerBaseSize,
  markerPixelSize,
  type MapMarker,
} from '@/services/map/markers'
import { textDisplayWidth } from '@/services/values/texts'
import { drawPicture, loadPicture } from '@/shell/canvas'

/** Lengths for a face of 144 units; the picture is shown at `shownSize`. */
const picture = { width: 240, height: 204 }
const shownSize = { width: 67, height: 57 }
const face = { side: 144, left: 48 }
const nameBox = { top: 148, bottom: 200, padding: 12, corner: 8, fontSize: 42 }

const pause = 80
/** More faces than these would hold up a map that is being dragged. */
const atOnce = 4
/** Each face is drawn once with its name, whichever map shows it. */
const pictures = new Map<string, string>()

/**
 * The markers with their faces and names drawn as one picture each: those that were drawn before at once, the
 * others a few at a time. While suspended, the markers shown last stay.
 */
export function useMarkerPictures(
  markers: () => readonly MapMarker[],
  isSuspended: () => boolean,
): Readonly<ShallowRef<readonly MapMarker[]>> {
  const drawn = shallowRef<readonly MapMarker[]>([])
  let batch = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  let running = Promise.resolve()

  async function draw(list: readonly MapMarker[], signal: AbortSignal): Promise<void> {
    if (signal.aborted) return
    const finished = list.map(finishedMarker)
    const missing = [...finished.keys()].filter((index) => !finished[index])
    // Whose face comes late keeps the one that stood for it until both face and name are drawn.
    const earlier = new Map(drawn.value.map((marker) => [marker.id, marker]))
    const show = () =>
      (drawn.value = list.flatMap(({ id }, index) => finished[index] ?? earlier.get(id) ?? []))
    show()
    while (missing.length) {
      const next = missing.splice(0, atOnce)
      const faces = await Promise.all(next.map((index) => withPicture(list[index]!)))
      if (signal.aborted) return
      next.forEach((index, order) => (finished[index] = faces[order]))
      show()
    }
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

const keyOf = ({ iconPath, label }: MapMarker) => `${iconPath}\n${label?.content}`

/** The marker as the map shows it, unless its face is still to be drawn. Pins stay as they are. */
function finishedMarker(marker: MapMarker): MapMarker | undefined {
  const isPerson = marker.width === markerBaseSize && marker.height === markerBaseSize
  if (!marker.label?.content || !isPerson) return marker
  const iconPath = pictures.get(keyOf(marker))
  if (!iconPath) return undefined
  const { label, ...plain } = marker
  return { ...plain, ...shownSize, iconPath, name: nameSize(label.content) }
}

/** About as much as the letters take of the picture that is shown. */
function nameSize(name: string): MapMarker['name'] {
  const width = (textDisplayWidth(name) * nameBox.fontSize) / 2
  const scale = shownSize.width / picture.width
  return {
    width: Math.min(width, picture.width) * scale,
    height: (picture.height - nameBox.top) * scale,
  }
}

/** A face that can't be drawn keeps its plain picture and its label. */
async function withPicture(marker: MapMarker): Promise<MapMarker> {
  try {
    pictures.set(keyOf(marker), await drawPerson(marker.iconPath, marker.label?.content ?? ''))
    return finishedMarker(marker) ?? marker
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
