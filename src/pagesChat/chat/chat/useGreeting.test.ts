import { expect, it, vi } from 'vitest'
import { chatQuotaApi } from '@/services/im/allowance'
import { useGreeting } from './useGreeting'

vi.mock('@/services/tracking/appMonitor')

it('keeps the phrases that the member chooses from when an earlier question for them fails late', async () => {
  let fail = (_: Error) => {}
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(chatQuotaApi, 'quickPhrases')
    .mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
    .mockResolvedValue({ data: { list: ['您好', { title: '幸会' }, {}] } } as never)
  const sendInTime = vi.fn(async () => true)
  const greeting = useGreeting({ sendInTime } as never)

  const first = greeting.loadQuickPhrases()
  await greeting.chooseGreeting()
  fail(new Error('network'))
  await first
  expect(greeting.quickPhrases.value).toEqual(['您好', '幸会'])
  await greeting.confirmGreeting(greeting.quickPhrases.value[2])
  expect(sendInTime).not.toHaveBeenCalled()
})
