import { privateMapApi } from '@/services/contacts/api'
import { scannedCard } from '@/services/contacts/scannedCard'
import { feedback } from '@/services/feedback/feedback'
import { privateMapDemoImageUrl } from '@/services/media/pictures'
import { chooseImages } from '@/services/mediaPicker'
import { navigation } from '@/services/navigation'
import { previewImages } from '@/shell/media/preview'
import { topPage } from '@/shell/pages/stack'

/** The ways to a member's first contact of their own. */
export const bookStart = {
  previewPrivateDemo: () => previewImages({ urls: [privateMapDemoImageUrl] }),

  addContact: () => navigation.push('/pagesSelfConnect/selfAdd/selfAdd'),

  /** Fills the form for a new contact from the picture of a business card. */
  async createFromCardImage(): Promise<void> {
    const page = topPage()
    const images = await chooseImages({ count: 1 })
    const img = images?.tempFilePaths[0]
    if (!img) return
    try {
      const { data } = await feedback.withLoading('处理中...', () => privateMapApi.recognize({ img }))
      if (topPage() !== page) return
      await scannedCard.handOver({ dataJson: JSON.stringify(data ?? {}), recognizeImg: img }, bookStart.addContact)
    } catch (error) {
      feedback.failure(error, '识别失败，请稍后重试')
    }
  },
}
