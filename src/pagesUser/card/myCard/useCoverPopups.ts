import { computed, reactive } from 'vue'
import { cardSharePath } from '@/services/card/api'
import { logCardShare } from '@/services/card/log'
import { buildCardShareUrl, cardKeySharePath, cardShareTitle, shareCoverUrl } from '@/services/card/share'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { nameOf } from '@/services/people/names'
import { defaultShareImage, shareWebBaseUrl } from '@/services/share/shareContent'
import { isWechatInstalled, shareSessionCard, toastShareError, wechatMissing } from '@/services/share/wechat'
import { saveToAlbum } from '@/shell/media/album'
import { downloadFile } from '@/shell/media/download'
import type { CardPage, CoverPopupName } from './context'
import type { CoverKind, useCoverPictures } from './useCoverPictures'

/** Shows the picture of the card before it is sent to a friend, or saved. */
export function useCoverPopups(
  page: CardPage,
  pictures: ReturnType<typeof useCoverPictures>,
  prepare: (kind: () => CoverKind) => Promise<void>,
) {
  const { state } = page
  const popup = reactive({
    open: '' as CoverPopupName | '',
    isBusy: false,
    /** A picture that doesn't load is drawn anew once, not for ever. */
    hasRetried: false,
  })
  /** What was begun before a popup was closed, or opened anew, no longer moves it. */
  const begin = newestOnly()

  /** The owner hands out the card with the number; what is saved can reach everybody. */
  const kinds: Record<CoverPopupName, () => CoverKind> = {
    share: () => (state.isIndependent || state.isOwner ? 'independent' : 'card'),
    save: () => (state.isIndependent ? 'independent' : 'card'),
  }

  async function openPopup(name: CoverPopupName): Promise<void> {
    if (state.isGone) return
    Object.assign(popup, { open: name, isBusy: false, hasRetried: false })
    await whileBusy(() => prepare(kinds[name]))
  }

  /** WeChat may never tell how a share ended; whoever closes the popup doesn't wait for it. */
  function close(name: CoverPopupName): void {
    if (popup.open !== name) return
    begin()
    Object.assign(popup, { open: '', isBusy: false })
  }

  async function whileBusy(action: (isCurrent: () => boolean) => Promise<unknown>): Promise<void> {
    if (popup.isBusy) return
    const isCurrent = begin()
    popup.isBusy = true
    try {
      await action(isCurrent)
    } catch (error) {
      feedback.failure(error, '创建名片分享链接失败')
    } finally {
      if (isCurrent()) popup.isBusy = false
    }
  }

  const share = (): Promise<void> =>
    whileBusy(async () => {
      if (state.isOwner && !(await page.signIn.checkProfile('shareCard'))) return
      if (state.isGone) return
      const isReady = await feedback.withLoading('正在创建分享链接', async () => {
        if (!(await isCardCurrent())) return false
        if (!state.isMember && !pictures.isReady(kinds.share())) return page.signIn.gate(share)
        await prepare(kinds.share)
        return true
      })
      if (isReady) void openPopup('share')
    })

  /** Nobody tells others when the owner changes the card, or hides the number that its picture shows. */
  async function isCardCurrent(): Promise<boolean> {
    if (state.isOwner || state.isIndependent) return true
    await page.reader.load({ silent: true, preloadCover: false })
    return !state.hasFailed && !state.isBlocked && !state.isGone
  }

  const title = computed(() => cardShareTitle(nameOf(state.card), state.isOwner))

  function sendCard(): Promise<unknown> {
    const kind = kinds.share()
    const shareCode = kind === 'independent' ? state.shareCode : ''
    const path = shareCode ? cardSharePath(shareCode) : cardKeySharePath(state.key)
    const webUrl = buildCardShareUrl(shareWebBaseUrl, { shareCode, cardId: state.key })
    logCardShare('share.native', { path, webUrl })
    const imageUrl = shareCoverUrl(pictures.urls[kind], defaultShareImage)
    return shareSessionCard({ title: title.value, imageUrl, path, webUrl })
  }

  const shareToFriend = () =>
    whileBusy(async (isCurrent) => {
      await prepare(kinds.share)
      if (!(await isWechatInstalled())) return feedback.toast(wechatMissing)
      await sendCard().then(
        () => isCurrent() && close('share'),
        (error) => toastShareError(error, '发送名片失败，请稍后重试'),
      )
    })

  const savePosterToAlbum = () =>
    whileBusy(async () => {
      const path = await downloadFile(pictures.urls[kinds.save()]).catch(() => '')
      if (!path) return feedback.toast('下载失败，请重试')
      await saveToAlbum({ path, name: `${nameOf(state.card)}的名片` }).then(
        () => feedback.toast('已保存至相册'),
        () => feedback.toast('保存失败，请重试'),
      )
    })

  function redraw(name: CoverPopupName): void {
    page.signIn.gate(async () => {
      await pictures.draw(kinds[name]()).then(
        () => feedback.toast('封面生成成功'),
        (error) => feedback.failure(error, '封面生成失败，请重试'),
      )
    })
  }

  function replaceBroken(name: CoverPopupName): void {
    if (popup.hasRetried || !state.isMember) return
    popup.hasRetried = true
    pictures.urls[kinds[name]()] = ''
    redraw(name)
  }

  const viewOf = (name: CoverPopupName) => {
    const kind = kinds[name]()
    const isDrawing = pictures.drawings.has(kind)
    return {
      modelValue: popup.open === name,
      'onUpdate:modelValue': () => close(name),
      image: isDrawing ? '' : pictures.urls[kind],
      loadingText: isDrawing || popup.isBusy ? '封面生成中...' : '封面生成失败，点击重新生成',
      busy: popup.isBusy,
      onRegenerate: () => redraw(name),
      onImageError: () => replaceBroken(name),
    }
  }

  return {
    sharedKind: kinds.share,
    share,
    openPopup,
    shareToFriend,
    savePosterToAlbum,
    sharePopup: computed(() => ({
      ...viewOf('share'),
      title: '分享名片',
      subtitle: title.value,
      actionText: '发送',
    })),
    savePopup: computed(() => ({
      ...viewOf('save'),
      title: '保存名片',
      actionText: '保存至相册',
    })),
  }
}
