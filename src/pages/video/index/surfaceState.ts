import { toRaw } from 'vue'
import { authorOfVideo, isOrdinary, type VideoFeedItem } from '@/services/feed/videoItems'
import { resolveImageUrl } from '@/services/media/imageUrls'
import { toNumber } from '@/services/values/fields'
import type { usePlayback } from './usePlayback'
import type { useVideoComments } from './useVideoComments'
import type { useVideoFeed } from './useVideoFeed'
import type { PageState } from './useVideoSurface'

interface Parts {
  enabled: boolean
  feed: ReturnType<typeof useVideoFeed>
  playback: ReturnType<typeof usePlayback>
  comments: ReturnType<typeof useVideoComments>
}

/** All that the view needs to draw the page as it is now. */
export function surfaceState({ enabled, feed, playback, comments }: Parts): PageState {
  return {
    enabled,
    playable: playback.playable.value,
    type: feed.type.value,
    index: feed.index.value,
    items: feed.items.value.map(({ id, url, poster }) => ({ id, url, poster: resolveImageUrl(poster) })),
    loading: feed.loading.value,
    message: playback.error.value || feed.error.value || emptyText(feed),
    retry: Boolean(playback.error.value || feed.error.value),
    epoch: playback.epoch.value,
    paused: playback.paused.value,
    ...videoFields(playback.current.value),
    ...commentFields(comments),
  }
}

function emptyText({ items, loading, type }: Parts['feed']): string {
  if (items.value.length) return ''
  if (loading.value) return '正在加载视频…'
  return type.value === 1 ? '关注列表为空' : '暂无可播放视频'
}

function videoFields(item: VideoFeedItem | undefined) {
  // These change while the video plays, and are no news for the view.
  const { position = 0, duration = 0 } = toRaw(item) ?? {}
  const { raw = {} } = item ?? {}
  const { author, avatar } = authorOfVideo(raw)
  return {
    id: item?.id ?? '',
    url: item?.url ?? '',
    poster: resolveImageUrl(item?.poster ?? ''),
    description: item?.plainContent || item?.title || '',
    initialTime: position,
    duration,
    avatar: resolveImageUrl(avatar),
    name: author,
    isOwn: item?.isOwn ?? false,
    ordinary: item ? isOrdinary(item) : false,
    followed: toNumber(raw.is_concern) !== 0,
    friendState: toNumber(raw.is_friends),
    liked: item?.liked ?? false,
    likeCount: item?.likeCount ?? 0,
    commentCount: item?.commentCount ?? 0,
  }
}

function commentFields({ pager, ...editor }: Parts['comments']) {
  return {
    commentsVisible: editor.isOpen.value,
    commentsLoading: pager.loading.value,
    commentsFailed: pager.error.value !== '',
    canLoadMore: pager.canLoadMore.value,
    comments: pager.comments.value,
    commentDraft: editor.text.value,
    commentPlaceholder: editor.placeholder.value,
    commentPublishing: editor.isPublishing.value,
    commentFocus: editor.isFocused.value,
    commentEditorVersion: editor.editorVersion.value,
  }
}
