import { shallowReactive } from 'vue'
import { isValidCoordinate } from '@/services/location/coordinates'
import {
  localMarkerAvatar,
  markerBaseSize,
  markerPixelSize,
  type MapMarker,
} from '@/services/map/markers'
import { applyOssProcess, sanitizeSecureMediaUrl } from '@/services/media/imageUrls'
import { toText } from '@/services/values/fields'
import { textDisplayWidth } from '@/services/values/texts'
import { downloadFile } from '@/shell/media/download'
import { signsOf } from '@/shell/signs'

/** A record with a position and, under some name, a picture and a name. */
interface MarkedPerson {
  id?: unknown
  name?: unknown
  icon?: unknown
  avatar?: unknown
  latitude?: unknown
  longitude?: unknown
}

interface MarkerOptions<T> {
  getId?: (item: T, index: number) => number
  getAvatar?: (item: T) => unknown
  getName?: (item: T) => unknown
  /** The last item comes first, so that the first lies on top. */
  reverse?: boolean
}

const longestName = 10

/** Files of the pictures that were fetched, by their addresses; each person's picture is fetched once. */
const icons = shallowReactive(new Map<string, string>())
const downloads = new Map<string, Promise<string>>()
/** Those that failed, which are asked for again once each: most are gone for good. */
const lost = new Set<string>()
/** Milliseconds before each further request. */
const pauses = [1000, 5000, 19_000]

const avatarOf = (item: MarkedPerson) => item.icon || item.avatar

/** People as markers with round pictures and names. */
export function useAvatarMarkers() {
  function createMarkers<T extends MarkedPerson>(
    items: readonly T[],
    {
      getId = ({ id }) => Number(id),
      getAvatar = avatarOf,
      getName = ({ name }) => name,
      reverse = true,
    }: MarkerOptions<T> = {},
  ): MapMarker[] {
    return (reverse ? items.toReversed() : items).flatMap((item, index) => {
      const [latitude, longitude] = [Number(item.latitude), Number(item.longitude)]
      if (!isValidCoordinate(latitude, longitude)) return []
      const name = toText(getName(item)) || '用户'
      const content = cutName(name)
      return {
        id: getId(item, index),
        title: name,
        latitude,
        longitude,
        iconPath: icons.get(iconUrl(getAvatar(item))) ?? localMarkerAvatar,
        width: markerBaseSize,
        height: markerBaseSize,
        label: { content, color: '#000000', fontSize: 12, borderRadius: 6, bgColor: '#FFFFFF', padding: 5 },
      }
    })
  }

  /**
   * Fetches the pictures that are not here yet; markers made afterwards show them. One that can't be fetched is
   * tried again with the next list, and before it where it comes after all.
   */
  async function prepareMarkerIcons<T extends MarkedPerson>(
    items: readonly T[],
    getAvatar: (item: T) => unknown = avatarOf,
  ): Promise<void> {
    const urls = new Set(items.map((item) => iconUrl(getAvatar(item))))
    const missing = [...urls].filter((url) => url && !icons.has(url))
    await Promise.all(missing.map(fetchIcon))
    for (const url of missing) if (!icons.has(url)) void fetchLater(url)
  }

  return { createMarkers, prepareMarkerIcons }
}

function cutName(name: string): string {
  return textDisplayWidth(name) > longestName ? `${signsOf(name).slice(0, 5).join('')}...` : name
}

/** The storage cuts the picture to a circle of just the size that the screen needs. */
function iconUrl(avatar: unknown): string {
  const side = markerPixelSize()
  const process = `image/resize,m_fill,h_${side},w_${side}/circle,r_${Math.round(side / 2)}/format,webp`
  const source = sanitizeSecureMediaUrl(avatar)
  return applyOssProcess(source, process, { replace: true, allowRemote: true })
}

async function fetchIcon(url: string): Promise<void> {
  const file = await download(url)
  if (file) icons.set(url, file)
}

/** As a file each time: what the browser keeps of a picture that was only shown can be barred from being read. */
async function fetchLater(url: string): Promise<void> {
  if (lost.has(url)) return
  lost.add(url)
  for (const pause of pauses) {
    await new Promise((resolve) => setTimeout(resolve, pause))
    if (icons.has(url)) return
    await fetchIcon(url)
  }
}

/** The file of a picture, "" without one. */
function download(url: string): Promise<string> {
  const running = downloads.get(url)
  if (running) return running
  const file = downloadFile(url)
    .catch(() => '')
    .finally(() => downloads.delete(url))
  downloads.set(url, file)
  return file
}
