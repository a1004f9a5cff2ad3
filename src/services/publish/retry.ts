import type { PagePath } from '@/services/routes'
import { fieldsOf } from '@/services/values/fields'
import type { PublishTask, PublishType } from '@/store/modules/publish'

export interface RetryPage {
  path: PagePath
  params: { retry: 1; return_to_my_card?: 1 }
}

const formPages: Record<PublishType, PagePath> = {
  dynamic: '/pagesHome/index/addDynamic',
  goods: '/pagesGoods/addGoods',
  activity: '/pagesContacts/index/userActivity/addActivityDefault',
}

export function retryPageOf({ type, draft }: PublishTask): RetryPage {
  const returnsToMyCard = type !== 'activity' && Boolean(fieldsOf(draft).returnToMyCard)
  return {
    path: formPages[type],
    params: { retry: 1, ...(returnsToMyCard && { return_to_my_card: 1 }) },
  }
}
