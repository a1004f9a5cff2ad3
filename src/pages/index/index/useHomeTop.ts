import { onScopeDispose, ref } from 'vue'
import { readBanners, takeEarlyBanners } from '@/services/feed/firstBanners'
import { homeApi } from '@/services/feed/homeApi'
import { toPinnedItem, type Banner, type PinnedItem } from '@/services/feed/homeItems'
import { feedback } from '@/services/feedback/feedback'
import { entriesOf } from '@/services/values/fields'
import { on } from '@/shell/events'
import { onLoad, onShow } from '@/shell/pages/page'

/** The banners and the pinned news above the feed. */
export function useHomeTop() {
  const early = takeEarlyBanners()
  let answer = early?.answer
  const banners = ref<Banner[]>(early?.banners ?? [])
  /** Not there until they are known, which keeps their place. */
  const pinned = ref<PinnedItem[]>()
  let isLoaded = false
  let isLoading = false

  /** Once they are there, they are read anew only when the member pulls the page down. */
  async function load({ force = false } = {}): Promise<void> {
    if (isLoading || (isLoaded && !force)) return
    isLoading = true
    const reading = answer ?? readBanners()
    answer = undefined
    try {
      await Promise.all([
        reading.then((read) => (banners.value = read)),
        homeApi.homeTopNews().then(({ data }) => (pinned.value = entriesOf(data).map(toPinnedItem))),
      ])
      isLoaded = true
    } catch (error) {
      pinned.value ??= []
      feedback.failure(error, '首页轮播数据加载失败')
    } finally {
      isLoading = false
    }
  }

  onLoad(() => void load())
  onShow(() => load())
  onScopeDispose(on('app.networkReady', () => void load()))

  return { banners, pinned, load }
}
