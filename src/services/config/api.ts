import { requestClient } from '@/services/request/client'
import type { Fields, Numeric } from '@/services/values/fields'

/** The newest version of the app. */
export type AppUpdateInfo = Fields<{
  /** Version code, which grows with every version. */
  version: Numeric
  version_name: string
  link: string
  downloadUrl: string
  /** SHA-256 of the package behind the link, in hexadecimal digits. */
  digest: string
  /** Release notes as HTML. */
  content: string
  /** "forcibly" leaves the member no choice. */
  updateType: string
  /** So does anything but "0" here. */
  update_type: Numeric
}>

export const appConfigApi = {
  appLink: (system: string) =>
    requestClient.get<AppUpdateInfo | null>('/config/app/link', { system }),
  maintenance: () => requestClient.get<Fields<{ value: string }>[] | null>('/other/app/maintenance'),
}
