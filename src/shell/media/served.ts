import { isLocalBuild, settings } from '@/settings'

/**
 * Records name media by the object storage's https addresses. In a local build these are served from the
 * address that the app came from; every request and every shown picture passes here.
 */
export function servedUrl(url: string): string {
  if (!isLocalBuild || !url.startsWith('https://') || !URL.canParse(url)) return url
  const { host, pathname, search } = new URL(url)
  const isStored = host === settings.storageDomain || host.endsWith(`.${settings.storageDomain}`)
  return isStored ? `/storage/${host}${pathname}${search}` : url
}
