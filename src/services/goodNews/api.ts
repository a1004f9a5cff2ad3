/*
 * Publishes good news and fetches the text of its rules. A failed post passes through `inDoubt`
 * first, so `withContentChange` sees the outcome which that leaves.
 */
import { withContentChange } from '@/services/feed/contentChange'
import { requestClient } from '@/services/request/client'
import { inDoubt } from '@/services/request/lostAnswer'
import type { GoodNewsRecord } from './records'

export const goodNewsApi = {
  /** The platform looks at it before others see it. */
  add: (news: GoodNewsRecord) =>
    withContentChange(() => requestClient.post('/telegram/add', news).catch(inDoubt), {
      type: 'telegram',
      operation: 'publish',
    }),
  /** HTML */
  rule: () => requestClient.get<string | null>('/config/telegram/rule'),
}
