import { markRaw, shallowReactive } from 'vue'
import { toFeedCard, type FeedCard } from '@/services/feed/cards'
import { toVideo } from '@/services/feed/media'
import type { ContentRecord } from '@/services/feed/records'
import type { StripVideo } from '@/services/feed/videoStrip'
import { presetImageUrl } from '@/services/media/imageUrls'
import { firstImage } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import { formatDuration, formatShortDateTime } from '@/services/values/dates'
import { entriesOf, firstPresent, toNumber } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'

interface HomePost extends FeedCard {
  /** The server's record. */
  raw: ContentRecord
}

/** Videos that the server recommends with a post; they stand below it. */
interface VideoGroupItem {
  id: string
  kind: 'video-group'
  videos: StripVideo[]
}

export type HomeFeedItem = HomePost | VideoGroupItem

/**
 * Posts change in their own fields only. To watch all that is in them would cost each card time, and the browser's
 * memory work as well.
 */
export function toFeedItems(rows: ContentRecord[]): HomeFeedItem[] {
  return entriesOf(rows).flatMap((row) => {
    const post = shallowReactive({ ...toFeedCard(row), raw: row })
    const videos = entriesOf(row.videoData)
    return videos.length ? [post, markRaw(toVideoGroup(row, videos))] : [post]
  })
}

function toVideoGroup({ id }: ContentRecord, videos: ContentRecord[]): VideoGroupItem {
  return {
    id: `video-group-${id}`,
    kind: 'video-group',
    videos: videos.map(toStripVideo).filter(({ url }) => url),
  }
}

function toStripVideo(record: ContentRecord): StripVideo {
  const [recorded] = entriesOf(record.videos)
  const video = toVideo(recorded ?? {})
  const author = record.user ?? record.operate_user
  return {
    ...video,
    id: record.id,
    raw: record,
    type: record.data_type || 'dynamic',
    title: htmlToPlainText(firstPresent(record.shareTitle, record.title)),
    author: nameOf(author),
    avatar: presetImageUrl(firstImage(author?.icon, author?.avatar), 'avatar90'),
    poster: presetImageUrl(firstImage(record.cover), 'videoCard') || video.poster,
    views: toNumber(record.view),
    durationText: formatDuration(recorded?.time),
    time: formatShortDateTime(record.created_at),
  }
}
