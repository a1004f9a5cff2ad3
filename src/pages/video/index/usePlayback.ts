import { computed, ref, toRaw, watch } from 'vue'
import { contentApi } from '@/services/feed/contentApi'
import { renewFeedVideo } from '@/services/feed/videoItems'
import type { VideoListType, VideoSurfaceCommand } from '@/services/feed/videoSurface'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { guestReadableRequest } from '@/services/request/client'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { toText, type Id } from '@/services/values/fields'
import type { useVideoFeed } from './useVideoFeed'
import { useWatchReports } from './useWatchReports'

interface Surroundings {
  memberId: () => string
  /** Nothing lies over the videos, and they can be seen. */
  isEnabled: () => boolean
  command: (action: VideoSurfaceCommand['action'], id: Id, value?: number) => void
}

/** Which video of the feed is on, and how it goes on from there. */
export function usePlayback(
  feed: ReturnType<typeof useVideoFeed>,
  { memberId, isEnabled, command }: Surroundings,
) {
  const paused = ref(false)
  const error = ref('')
  const epoch = ref(0)
  const current = computed(() => feed.items.value[feed.index.value])
  const currentId = computed(() => toText(current.value?.id))
  const playable = computed(() => isEnabled() && Boolean(current.value) && !error.value)
  const reports = useWatchReports()
  /** Whatever the member does next overtakes a step that still waits for the list. */
  const move = newestOnly()
  const ask = newestOnly()

  /** The list can be older than what the member has done to a post since, or was made for a guest. */
  async function refresh(): Promise<void> {
    const item = current.value
    if (!item) return
    const isNewest = ask()
    const { liked } = item
    try {
      const { data } = await contentApi.detail(item.id, guestReadableRequest)
      // A like given meanwhile is newer than the answer, and asks again.
      if (isNewest() && data && item.liked === liked) renewFeedVideo(item, data, memberId())
    } catch (failure) {
      reportScopedError(failure, 'video.detail')
    }
  }
  // Once it plays.
  watch(currentId, () => setTimeout(refresh))

  /** Ends the time for which the video was on. */
  function leave(): void {
    move()
    if (!currentId.value) return
    command('pause', currentId.value)
    reports.send(currentId.value)
  }

  function startAnew(): void {
    paused.value = false
    error.value = ''
  }

  function select(index: number): void {
    const item = feed.items.value[index]
    if (!item || index === feed.index.value) return
    leave()
    startAnew()
    toRaw(item).position = 0
    feed.select(index)
  }

  /** Also past a video that failed: one broken file must not be the end of the list. */
  async function next({ hasEnded = false } = {}): Promise<void> {
    if (!isEnabled() || !current.value) return
    const isNewest = move()
    const id = currentId.value
    const following = feed.index.value + 1
    if (!feed.items.value[following]) await feed.loadMore()
    if (!isNewest() || id !== currentId.value || !isEnabled()) return
    if (feed.items.value[following]) return select(following)
    if (hasEnded) paused.value = true
    feedback.toast(feed.error.value || '暂时没有更多视频了')
  }

  /** A video is gone, and the next one takes its place if it was on. */
  function remove(id: string): void {
    if (id === currentId.value) {
      leave()
      startAnew()
    }
    feed.remove(id)
  }

  function switchType(type: VideoListType): void {
    if (type === feed.type.value) return
    leave()
    startAnew()
    void feed.switchType(type)
  }

  function retry(): void {
    if (error.value) epoch.value++
    else void feed.loadMore()
    error.value = ''
  }

  /** Not seen by those who follow the item: it changes several times a second. */
  function notePosition(position: number, duration: number): void {
    Object.assign(toRaw(current.value!), { position, duration })
  }

  function noteTime(position: number, duration: number): void {
    notePosition(position, duration)
    reports.note(currentId.value, position, duration)
  }

  /** `percent` is a place on the bar, from 0 to 100. */
  function seek(percent: number, duration: number): void {
    const position = (duration * Math.min(100, Math.max(0, percent))) / 100
    if (!(duration > 0) || !Number.isFinite(position)) return
    notePosition(position, duration)
    command('seek', currentId.value, position)
  }

  return {
    paused,
    error,
    epoch,
    current,
    currentId,
    playable,
    refresh,
    leave,
    select,
    next,
    remove,
    switchType,
    retry,
    noteTime,
    seek,
    togglePlay: () => (paused.value = playable.value ? !paused.value : paused.value),
    fail: () => (error.value = '视频播放失败，请重试'),
    /** What waits for the list is not wanted any more. */
    stay: move,
  }
}
