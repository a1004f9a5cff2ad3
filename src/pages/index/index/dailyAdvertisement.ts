import { homeApi } from '@/services/feed/homeApi'
import { sanitizeMediaUrl } from '@/services/media/imageUrls'
import { advertisementShownDateKey, storage } from '@/services/storage'
import { formatLocalDate } from '@/services/values/dates'
import { entriesOf, toText } from '@/services/values/fields'

export interface Advertisement {
  img: string
  /** The web page behind it; empty for none. */
  link: string
}

/** Whether this phone remembers that the day's advertisements were shown. */
export function wasAdvertisedToday(): boolean {
  return storage.get(advertisementShownDateKey, '') === formatLocalDate()
}

/** Sees to it that advertisements are shown once a day. */
export function dailyAdvertisementScheduler() {
  /** Holds the day on a phone that has no room to store it. */
  let shownDate = ''
  let running: Promise<Advertisement[]> | undefined

  function hasShownToday(): boolean {
    return shownDate === formatLocalDate() || wasAdvertisedToday()
  }

  function markShown(): void {
    shownDate = formatLocalDate()
    try {
      storage.set(advertisementShownDateKey, shownDate)
    } catch {
      // It may be shown again when the app is opened anew today.
    }
  }

  /** What is to be shown today, if anything: without a picture or the network there is none. */
  async function load(): Promise<Advertisement[]> {
    if (hasShownToday()) return []
    running ??= readAdvertisements().finally(() => (running = undefined))
    const found = await running
    return hasShownToday() ? [] : found
  }

  return { load, markShown, hasShownToday }
}

async function readAdvertisements(): Promise<Advertisement[]> {
  const rows = await homeApi.homeAdvertisement().then(
    ({ data }) => entriesOf(data),
    () => [],
  )
  return rows
    .map(({ img, params }) => ({ img: sanitizeMediaUrl(img), link: toText(params).trim() }))
    .filter((advertisement) => advertisement.img)
}
