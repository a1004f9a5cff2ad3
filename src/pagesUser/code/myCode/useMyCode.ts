import { computed, onScopeDispose, ref } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { failureText, feedback } from '@/services/feedback/feedback'
import { saveBase64Image } from '@/services/media/base64Image'
import { newestOnly } from '@/services/newestOnly'
import { handlePermissionFailure } from '@/services/permissions/failures'
import { currentMemberId } from '@/services/profile/memberId'
import { friendCode } from '@/services/qr/friendCode'
import { ensureLegacyStorageWritePermission } from '@/services/qr/storagePermission'
import { invitationPath, wxCodeApi } from '@/services/share/wxCodeApi'
import { appMonitor } from '@/services/tracking/appMonitor'
import { removeFile } from '@/shell/files'
import { saveToAlbum } from '@/shell/media/album'
import { store } from '@/store'
import { drawPoster, pictureCode, textCode, type PosterCode } from './poster'

/** The poster of the signed-in member: with a code for new friends, or one that invites people to the app. */
export function useMyCode(isForFriends: boolean) {
  const poster = ref('')
  const failure = ref('')
  const isReading = ref(false)
  const isDrawing = ref(false)
  const { isBusy: isSaving, run } = useBusy()
  let code: PosterCode | undefined
  let drawing = Promise.resolve('')
  let saving: Promise<unknown> = Promise.resolve()
  const begin = newestOnly()

  /** Each poster takes a megabyte of the phone's memory until it is forgotten. */
  const forget = (path: string) => void saving.finally(() => removeFile(path))

  function show(path: string): void {
    if (poster.value) forget(poster.value)
    poster.value = path
  }
  onScopeDispose(() => {
    begin()
    show('')
  })

  function draw(): void {
    const isNewest = begin()
    isDrawing.value = true
    drawing = drawPoster(store.state.user.profile, code)
    drawing
      .then(
        (path) => {
          if (isNewest()) show(path)
          else forget(path)
        },
        (error) => {
          appMonitor.reportError(error, { module: 'myCode', operation: 'draw' })
          if (isNewest()) feedback.toast('名片生成失败')
        },
      )
      .finally(() => {
        if (isNewest()) isDrawing.value = false
      })
  }

  async function read(): Promise<void> {
    if (isReading.value) return
    isReading.value = true
    failure.value = ''
    code = undefined
    try {
      if (!store.state.user.profile?.id) await store.dispatch('user/loadProfile').catch(() => null)
      const memberId = currentMemberId()
      if (!memberId) throw new Error('请先登录后获取邀请码')
      code = await (isForFriends ? codeForFriends(memberId) : codeForGuests(memberId))
    } catch (error) {
      appMonitor.reportError(error, { module: 'myCode', operation: 'getCode' })
      failure.value = failureText(error, '二维码生成失败，请重试')
    } finally {
      isReading.value = false
      draw()
    }
  }

  async function save(): Promise<void> {
    if (isReading.value || !code) return feedback.toast(failure.value || '二维码正在生成，请稍候')
    void appMonitor.markAction('myCode', 'myCode.handleSave', '我的二维码-保存图片')
    try {
      await ensureLegacyStorageWritePermission()
    } catch {
      return feedback.toast('需要存储权限才能保存图片')
    }
    // The newest poster can still be on its way to the screen.
    const path = await drawing.catch(() => '')
    if (!path) return feedback.toast('生成图片失败')
    try {
      await saveToAlbum({ path, name: isForFriends ? 'Tavlo好友码' : 'Tavlo邀请码' })
      feedback.toast('保存成功')
    } catch (error) {
      if (!handlePermissionFailure(error, 'album')) feedback.toast('保存失败')
    }
  }

  return {
    poster,
    failure,
    isWaiting: computed(() => isReading.value || isDrawing.value),
    isSaving,
    draw,
    read,
    save: () => (saving = Promise.all([saving, run(save, '保存失败')])),
  }
}

async function codeForFriends(memberId: string): Promise<PosterCode> {
  return {
    draw: await textCode(friendCode(memberId)),
    captions: ['扫一扫，添加我为好友', '使用Tavlo人脉 App 扫描二维码'],
  }
}

async function codeForGuests(memberId: string): Promise<PosterCode> {
  const { data } = await wxCodeApi.qrcode({ path: invitationPath(memberId) })
  const path = await saveBase64Image(data ?? '')
  const draw = await pictureCode(path)
    .catch((cause) => {
      throw new Error('二维码图片读取失败，请重试', { cause })
    })
    .finally(() => void removeFile(path))
  return { draw, captions: ['扫一扫，快到Tavlo人脉', '创建你专属的人脉地图'] }
}
