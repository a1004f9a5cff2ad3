import { requestClient } from '@/services/request/client'

const read = (path: string) =>
  requestClient.get<string | null>(path, {}, { skipAuthRefresh: true })

/** What the platform has to say for itself, as HTML. */
export const configTextApi = {
  agreement: () => read('/config/register/content'),
  privacy: () => read('/config/privacy'),
  about: () => read('/config/about'),
}
