import { reactive, shallowReactive } from 'vue'
import { cardApi, createCardShareCode } from '@/services/card/api'
import { drawUserCard } from '@/services/card/poster'
import type { CardDetail } from '@/services/card/records'
import { hasCoverVersion, shareCoverUrl, withCoverVersion } from '@/services/card/share'
import { failureText } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import { noteSession } from '@/services/sessionGeneration'
import { uploadCardImage } from '@/services/upload/storageUpload'
import { removeFile } from '@/shell/files'
import type { CardState } from './context'

/** The picture that everybody may see, and the one that goes with a code and shows the number. */
export type CoverKind = 'card' | 'independent'

/** Draws and keeps the pictures by which the card is handed on. Failures are told in words for members. */
export function useCoverPictures(state: CardState) {
  const urls = reactive<Record<CoverKind, string>>({ card: '', independent: '' })
  /** One drawing of a kind at a time; whoever needs it meanwhile waits for it too. */
  const drawings = shallowReactive(new Map<CoverKind, Promise<void>>())

  /** A code keeps the picture that it was made with, which can be older than one that was drawn here. */
  function take(card: CardDetail): void {
    if (state.isIndependent) urls.independent ||= card.card_img_url || ''
    else urls.card = card.card_info?.card_img_url || ''
  }

  function isReady(kind: CoverKind): boolean {
    if (drawings.has(kind) || !shareCoverUrl(urls[kind])) return false
    return kind === 'independent' || hasCoverVersion(urls.card)
  }

  async function ensure(kind: CoverKind): Promise<void> {
    if (!isReady(kind)) await draw(kind)
  }

  function draw(kind: CoverKind): Promise<void> {
    const drawing = drawings.get(kind) ?? make(kind).finally(() => drawings.delete(kind))
    drawings.set(kind, drawing)
    return drawing
  }

  async function make(kind: CoverKind): Promise<void> {
    const isSameMember = noteSession()
    try {
      const path = await drawUserCard(state.card ?? {}, { fromShareCode: kind === 'independent' })
      const uploading = uploadCardImage(path, currentMemberId()).finally(() => void removeFile(path))
      const url = withCoverVersion(await uploading)
      if (!isSameMember()) throw new Error('登录状态已变化，请重试')
      await keep(kind, url)
      urls[kind] = url
    } catch (error) {
      throw new Error(failureText(error, '封面生成失败，请重试'), { cause: error })
    }
  }

  /**
   * Each code has its picture for good, and the card that of its owner, who alone knows what everybody may see: what
   * somebody else draws lives as long as the page.
   */
  async function keep(kind: CoverKind, card_img_url: string): Promise<void> {
    if (kind === 'independent') {
      if (!state.isIndependent) state.shareCode = await createCardShareCode({ card_img_url })
    } else if (state.isOwner) await cardApi.editCover({ card_img_url })
  }

  /** After a change of the card: a picture that can't be drawn now is missing rather than wrong. */
  async function redraw(kinds: CoverKind[]): Promise<void> {
    await Promise.allSettled(drawings.values())
    for (const kind of kinds) urls[kind] = ''
    await Promise.allSettled(kinds.map(draw))
  }

  return { urls, drawings, take, isReady, ensure, draw, redraw }
}
