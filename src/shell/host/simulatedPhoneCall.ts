import { ShellError } from '../errors'
import { askSystemPrompt } from './systemPrompt'

export async function promptForCall(number: string): Promise<void> {
  const choice = await askSystemPrompt({
    title: number,
    answers: { call: '呼叫', cancel: '取消', fail: '呼叫失败' },
  })
  if (choice !== 'call') throw new ShellError(`makePhoneCall:fail ${choice}`, '电话未拨出')
}
