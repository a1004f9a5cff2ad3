import { downloadFile } from '@/shell/media/download'
import { readImageInformation } from '@/shell/media/image'
import { previewImages } from '@/shell/media/preview'
import { resolveImageUrl } from './imageUrls'

/** Pictures that browsers can't draw are converted, whichever way they are loaded. */
export function installImageUrlHooks(): void {
  previewImages.intercept({
    before: ({ urls, current }) => ({
      urls: urls.map((url) => resolveImageUrl(url)),
      current: resolveImageUrl(current),
    }),
  })
  readImageInformation.intercept({ before: resolveImageUrl })
  downloadFile.intercept({ before: resolveImageUrl })
}
