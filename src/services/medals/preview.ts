import { previewImages } from '@/shell/media/preview'
import type { Fields } from '@/services/values/fields'

/** Shows the pictures of these prizes, that of the tapped one first. */
export function previewPrizes(prizes: readonly Fields<{ icon: string }>[], tapped: Fields<{ icon: string }>): void {
  const withPicture = prizes.filter(({ icon }) => icon)
  const urls = withPicture.map(({ icon }) => icon!)
  if (tapped.icon) void previewImages({ urls, current: withPicture.indexOf(tapped) })
}
