import { usePagedList } from '@/composables/usePagedList'
import type { AiBotClient, BotConversation } from '@/services/ai/cozeClient'
import { formatAiTime } from '@/services/ai/replies'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'

export interface AiHistoryItem {
  id: string
  title: string
  updatedAt: string
}

/** As many as the bot platform gives at a time. */
const pageSize = 50

/** The member's earlier conversations. The platform doesn't tell how many there are. */
export function useAiHistory(client: AiBotClient) {
  async function fetchRows({ page }: { page: number }) {
    const answer = fieldsOf(await client.listConversations(page))
    const rows = [fieldsOf(answer.data).conversations, answer.conversations].find(Array.isArray) ?? []
    return { data: { data: rows, current_page: page, last_page: rows.length < pageSize ? page : page + 1 } }
  }

  return usePagedList<BotConversation, AiHistoryItem>(fetchRows, {
    limit: pageSize,
    toItem: historyItem,
    keyOf: ({ id }) => id,
  })
}

function historyItem(row: BotConversation): AiHistoryItem | undefined {
  const { id, name, updated_at, updatedAt, created_at, createdAt } = fieldsOf(row)
  if (!toText(id)) return
  return {
    id: toText(id),
    title: toText(firstPresent(name, '无消息')),
    updatedAt: formatAiTime(firstPresent(updated_at, updatedAt, created_at, createdAt)),
  }
}
