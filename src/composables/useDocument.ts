import { ref, type Ref } from 'vue'
import { failureText } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { appMonitor } from '@/services/tracking/appMonitor'
import { onLoad, usePage } from '@/shell/pages/page'

/** The text of a page that shows nothing else, for `AppRichTextView`. */
export function useDocument(
  read: () => Promise<{ data?: string | null }>,
  {
    onRead = () => {},
    errorText = '内容加载失败，请重试',
  }: {
    onRead?: () => void
    /** For failures that have no words of their own. */
    errorText?: string
  } = {},
): { content: Ref<string>; loading: Ref<boolean>; failure: Ref<string>; load: () => Promise<void> } {
  const { route: page } = usePage()
  const content = ref('')
  const loading = ref(true)
  const failure = ref('')
  const begin = newestOnly()

  async function load(): Promise<void> {
    const isNewest = begin()
    loading.value = true
    failure.value = ''
    try {
      const { data } = await read()
      if (!isNewest()) return
      content.value = typeof data === 'string' ? data : ''
      onRead()
    } catch (error) {
      if (!isNewest()) return
      failure.value = failureText(error, errorText)
      appMonitor.reportError(error, { page, action: 'fetchDocument' })
    }
    loading.value = false
  }

  onLoad(load)
  return { content, loading, failure, load }
}
