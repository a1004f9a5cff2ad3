import { reactive, ref } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { useFieldFault } from '@/composables/useFieldFault'
import { feedback } from '@/services/feedback/feedback'
import type { PickedVideo } from '@/services/mediaPicker'
import { currentMemberId } from '@/services/profile/memberId'
import { feedbackApi, type FeedbackPayload } from '@/services/suggestions/api'
import { uploadShortVideo } from '@/services/upload/shortVideo'
import { uploadFeedbackFile } from '@/services/upload/storageUpload'
import { readableText } from '@/services/values/texts'
import { getViewportInfo } from '@/services/viewport'

/** In the order of their numbers. */
export const feedbackTypes = ['建议', 'bug']

interface FeedbackForm {
  /** Place among the types. */
  type: number
  content: string
  images: string[]
  /** Takes the place of pictures. */
  video?: PickedVideo
}

/** `gate` lets guests sign in before they send it. */
export function useFeedbackForm(gate: (action: () => unknown) => unknown) {
  const form = reactive<FeedbackForm>({ type: 0, content: '', images: [] })
  const { faults, tellFault } = useFieldFault(form)
  const { isBusy: isSubmitting, run } = useBusy()
  /** The platform's answer; empty until the report has arrived. */
  const thanks = ref('')

  async function sendMedia(memberId: string): Promise<Pick<FeedbackPayload, 'imgs' | 'videos'>> {
    if (form.video) {
      return { imgs: [], videos: [await uploadShortVideo(form.video, memberId, 'files/client/feedback/')] }
    }
    const imgs: string[] = []
    for (const image of form.images) imgs.push(await uploadFeedbackFile(image, memberId))
    return { imgs, videos: [] }
  }

  async function send(memberId: string): Promise<void> {
    const { content, type } = form
    const media = await sendMedia(memberId)
    const { message } = await feedbackApi.create({ content, ...media, type: type + 1, ...phoneFields() })
    thanks.value = readableText(message) ?? '感谢您的反馈！'
  }

  async function submit(): Promise<void> {
    if (tellFault(form.content.trim() ? undefined : ['content', '请填写反馈内容'])) return
    await gate(() => run(() => feedback.withLoading('正在提交', () => send(currentMemberId())), '提交失败，请重试'))
  }

  return { form, faults, isSubmitting, thanks, submit }
}

function phoneFields(): Omit<FeedbackPayload, 'content' | 'imgs' | 'videos' | 'type'> {
  const { appVersion = '', appVersionCode = '', system, osName = '', brand = '', model = '' } = getViewportInfo()
  return {
    version: `${appVersion}_${appVersionCode}`,
    client_type: 'app',
    client_system: system || osName,
    phone_brand: brand,
    phone_model: model,
  }
}
