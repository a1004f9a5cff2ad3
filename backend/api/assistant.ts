import { botId } from '../bot'
import { greeting } from '../bot/replies'
import { openAssistantToken } from '../world/assistant'
import { answer, memberOf, type Backend } from './context'

/** What members need to talk to the AI assistant, whose bot lives elsewhere. */
export function assistantApi(front: Backend): void {
  front.post('/ai/get/token', (c) =>
    answer(c, { access_token: openAssistantToken(c.var.world, memberOf(c)), bot_id: botId }),
  )

  front.get('/config/ai/tips', (c) => answer(c, greeting))
}
