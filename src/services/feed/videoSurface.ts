import type { Id } from '@/services/values/fields'
import type { ContentComment } from './detailComments'

/**
 * What the page of videos and the view that plays them say to each other. The page decides and sends its whole state
 * at each change; the view draws it and tells what the member does. Both name the page, as several can be open.
 */

/** 1 by those whom the member follows, 2 recommended, 3 popular. */
export type VideoListType = 1 | 2 | 3

/** Pixels. */
export interface VideoSurfaceLayout {
  width: number
  height: number
  statusBarHeight: number
  safeBottom: number
  /** Where the picture begins, and how high it can be. */
  top: number
  mediaHeight: number
  footerTop: number
}

export interface VideoSurfaceState {
  owner: string
  layout: VideoSurfaceLayout
  /** Nothing of the page lies over the view. */
  enabled: boolean
  playable: boolean
  id: Id
  url: string
  poster: string
  type: VideoListType
  index: number
  items: { id: Id; url: string; poster: string }[]
  description: string
  /** Seconds, as are the next ones. */
  duration: number
  initialTime: number
  loading: boolean
  /** Stands in the place of a video. */
  message: string
  retry: boolean
  /** Grows when a video that failed is to be loaded anew. */
  epoch: number
  paused: boolean
  avatar: string
  name: string
  isOwn: boolean
  /** No post of an organisation, which can be neither liked nor commented on here. */
  ordinary: boolean
  followed: boolean
  /** 1 a friend, 3 an account of the platform. */
  friendState: number
  liked: boolean
  likeCount: number
  commentCount: number
  commentsVisible: boolean
  commentsLoading: boolean
  commentsFailed: boolean
  canLoadMore: boolean
  comments: ContentComment[]
  commentDraft: string
  commentPlaceholder: string
  commentPublishing: boolean
  commentFocus: boolean
  /** Grows when the page changes the text or the focus of the field. */
  commentEditorVersion: number
}

/** The last word of a page that closes. */
type ClosingState = Pick<VideoSurfaceState, 'owner'> & { enabled: false }

export interface VideoSurfaceCommand {
  owner: string
  action: 'pause' | 'seek'
  /** The video that is meant. */
  id: Id
  /** Seconds. */
  value?: number
}

/** What the view tells, each with its details. */
export interface VideoSurfaceActions {
  ready: void
  tab: { type: VideoListType }
  back: void
  retry: void
  select: { index: number }
  togglePlay: void
  likeOnly: void
  next: void
  previous: void
  author: void
  follow: void
  like: void
  comments: void
  share: void
  contact: void
  remove: void
  publish: void
  /** A place on the bar, from 0 to 100. */
  seek: { value: number; duration: number }
  time: { currentTime: number; duration: number }
  ended: void
  error: void
  closeComments: void
  loadComments: void
  writeComment: ContentComment
  commentInput: { value: string }
  submitComment: void
}

export type VideoSurfaceEvent = {
  [A in keyof VideoSurfaceActions]: { owner: string; id?: Id; action: A; detail: VideoSurfaceActions[A] }
}[keyof VideoSurfaceActions]

declare module '@/shell/events' {
  interface AppEvents {
    'app-video-surface:state': VideoSurfaceState | ClosingState
    'app-video-surface:command': VideoSurfaceCommand
    'app-video-surface:event': VideoSurfaceEvent
  }
}
