import { ShellError } from './errors'

/** Puts a text on the clipboard. Pages that came without https only have the way over a selected text area. */
export async function writeClipboard(text: string): Promise<void> {
  const isWritten = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  )
  if (!isWritten && !copySelection(text)) throw new ShellError('setClipboardData:fail refused', '复制失败')
}

/** Fails when the member or the browser refuses, as it does on pages that came without https. */
export async function readClipboard(): Promise<string> {
  if (!navigator.clipboard?.readText) throw new ShellError('getClipboardData:fail not supported', '无法读取剪贴板')
  return navigator.clipboard.readText()
}

function copySelection(text: string): boolean {
  const area = document.createElement('textarea')
  const focused = document.activeElement
  // An open dialog takes the focus back from whatever stands outside of it.
  const surroundings = focused?.closest('[role="dialog"]') ?? document.body
  area.value = text
  area.readOnly = true
  area.style.cssText = 'position: fixed; opacity: 0'
  surroundings.append(area)
  area.select()
  const isCopied = document.execCommand('copy')
  area.remove()
  if (focused instanceof HTMLElement) focused.focus()
  return isCopied
}
