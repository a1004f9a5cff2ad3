import { settings } from '@/settings'

/** The address of a picture of the seeded world, such as "faces/1". */
export function samplePicture(name: string): string {
  return `https://tavlo-media.oss-cn-guangzhou.${settings.storageDomain}/seed/${name}.png`
}
