import { computed, onScopeDispose, ref, type Ref } from 'vue'
import { privateMapApi } from '@/services/contacts/api'
import { feedback } from '@/services/feedback/feedback'
import { chooseImages } from '@/services/mediaPicker'
import { parseJsonParam, safeDecodeURIComponent } from '@/services/share/pageParams'
import { readClipboard } from '@/shell/clipboard'
import { readFile } from '@/shell/files'
import type { PageQuery } from '@/shell/pages/types'
import { cutText } from '@/shell/signs'
import { withRecognized, type ContactForm } from './contactForm'
import { mark } from './mark'

/** Where a new contact can come from: the picture of a card, a text, or a spreadsheet. */
export type ImportWay = 'img' | 'text' | 'batch'

export const longestText = 5000

/** Fills the form from the picture of a business card or from a pasted text. */
export function useRecognition(form: Ref<ContactForm>) {
  const way = ref<ImportWay>('img')
  const picture = ref('')
  const text = ref('')
  /** What the clipboard offers; the member is asked about it. */
  const copied = ref('')
  const isRecognizing = ref(false)
  const isRecognized = ref(false)
  let isLeft = false
  onScopeDispose(() => (isLeft = true))

  const source = computed(() => {
    if (way.value === 'text') return text.value ? { text: text.value } : undefined
    return picture.value ? { img: picture.value } : undefined
  })

  function take(data: unknown): void {
    form.value = withRecognized(form.value, data)
    isRecognized.value = true
    mark('-handleRecognize-setData', '私有人脉-识别数据回填')
  }

  /** The picture of a card usually shows its owner. */
  function takePicture(path: string): void {
    picture.value = path
    form.value.avatar = path
  }

  /** Begins with a card that another page has read. */
  function start({ dataJson, recognizeImg }: PageQuery): void {
    if (recognizeImg) void takeGivenPicture(safeDecodeURIComponent(recognizeImg))
    if (!dataJson) return mark('-onload', '私有人脉-进入', '添加私有人脉')
    mark('-onload-dataJson', '私有人脉-上传图片识别进入', '添加私有人脉')
    try {
      take(parseJsonParam(dataJson))
    } catch {
      feedback.toast('识别结果读取失败，请重新识别或手动填写')
    }
  }

  /** The phone forgets picked files when the app is loaded anew. */
  async function takeGivenPicture(path: string): Promise<void> {
    if (await readFile(path).catch(() => undefined)) takePicture(path)
  }

  async function recognize(): Promise<void> {
    if (isRecognizing.value || !source.value) return
    isRecognizing.value = true
    if (way.value === 'text') mark('-handleRecognize-text', '私有人脉-文本识别')
    else mark('-handleRecognize-img', '私有人脉-图片识别')
    try {
      const { data } = await privateMapApi.recognize(source.value)
      if (isLeft) return
      take(data)
      mark('-handleRecognize-done', '私有人脉-识别成功')
    } catch (error) {
      mark('-handleRecognize-done', '私有人脉-识别失败')
      if (!isLeft) feedback.failure(error, '识别失败，请稍后重试')
    } finally {
      isRecognizing.value = false
    }
  }

  async function pickPicture(): Promise<void> {
    if (isRecognizing.value) return
    mark('.clickAvator', '私有人脉-修改头像')
    const images = await chooseImages({ count: 1 })
    const path = images?.tempFilePaths[0]
    if (!path) return
    takePicture(path)
    await recognize()
  }

  async function chooseWay(chosen: ImportWay): Promise<void> {
    way.value = chosen
    if (chosen === 'text') {
      picture.value = ''
      return offerCopied()
    }
    text.value = ''
    if (chosen === 'img') await pickPicture()
  }

  /** The phone may ask whether the app can read the clipboard, and the member go on meanwhile. */
  async function offerCopied(): Promise<void> {
    const found = await readClipboard().catch(() => '')
    if (way.value === 'text' && !text.value) copied.value = found.trim()
  }

  async function pasteCopied(): Promise<void> {
    text.value = cutText(copied.value, longestText)
    copied.value = ''
    await recognize()
  }

  return {
    way,
    picture,
    text,
    copied,
    source,
    isRecognizing,
    isRecognized,
    start,
    takePicture,
    recognize,
    pickPicture,
    chooseWay,
    pasteCopied,
  }
}
