import { shallowRef } from 'vue'
import { showableUrl } from '../files'
import { interceptable } from '../intercept'

interface ImagePreviewOptions {
  urls: readonly string[]
  /** The picture that is shown first, by its address or its place; the first when left out. */
  current?: string | number
}

/** What `ImagePreviewHost` draws. */
export const openPreview = shallowRef<{ images: string[]; start: number }>()

/** Shows pictures over the whole screen. */
export const previewImages = interceptable(
  async ({ urls, current = 0 }: ImagePreviewOptions): Promise<void> => {
    const start = typeof current === 'number' ? current : Math.max(0, urls.indexOf(current))
    openPreview.value = { images: await Promise.all(urls.map(showableUrl)), start }
  },
)
