/*
 * Asks in a prompt whether another app takes the address; agreeing just resolves and leaves the
 * page where it is.
 */
import { ShellError } from '../errors'
import { askSystemPrompt } from './systemPrompt'

export async function promptForOtherApp(url: string): Promise<void> {
  const choice = await askSystemPrompt({
    title: '“Tavlo”想打开其他应用',
    text: url,
    answers: { open: '打开', missing: '没有可用的应用' },
  })
  if (choice === 'missing') throw new ShellError('没有可以打开此链接的应用')
}
