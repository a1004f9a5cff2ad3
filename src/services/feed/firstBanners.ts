import { resolveImageUrl } from '@/services/media/imageUrls'
import { entriesOf } from '@/services/values/fields'
import { loadAhead } from '@/shell/media/image'
import { homeApi } from './homeApi'
import { toBanner, type Banner } from './homeItems'

/** The app's first page waits so many milliseconds for its banners; good networks bring them by then. */
const longestWait = 100

interface Early {
  answer: Promise<Banner[]>
  /** Those that have come. */
  banners: Banner[]
}

let early: Early | undefined

export const readBanners = () =>
  homeApi.homeCarousel().then(({ data }) => entriesOf(data).map(toBanner))

/**
 * Asks for what is largest on the first page while the app is still being put together, so that it is drawn with the
 * page and not once a slow phone has time for the answer.
 */
export function askForBanners(): void {
  const asked: Early = { answer: readBanners(), banners: [] }
  early = asked
  asked.answer
    .then((banners) => {
      asked.banners = banners
      loadAhead(banners.slice(0, 1).map(({ img }) => resolveImageUrl(img)))
    })
    .catch(() => {})
}

export async function firstBanners(): Promise<void> {
  const timeout = new Promise((resolve) => setTimeout(resolve, longestWait))
  await Promise.race([early?.answer, timeout]).catch(() => {})
}

/** Gives them away once. The home tab reads its banners by itself when it is opened again. */
export function takeEarlyBanners(): Early | undefined {
  const taken = early
  early = undefined
  return taken
}
