import { showActionSheet } from './actionSheet'
import { ShellError } from './errors'

/**
 * Puts a text on the clipboard. iPhones let that happen only in a tap: after a long press, or when the text came late,
 * the member has to tap once more.
 */
export async function writeClipboard(text: string): Promise<void> {
  if (await write(text)) return
  await showActionSheet({ items: ['复制'] })
  if (!(await write(text))) throw new ShellError('setClipboardData:fail refused', '复制失败')
}

/** Pages that came without https only have the way over a selected text area. */
async function write(text: string): Promise<boolean> {
  const isWritten = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  )
  return isWritten || copySelection(text)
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

/** Whether the member has marked some of an element's text, which the browser's own menu copies. */
export function isMarked(element: Element): boolean {
  const selection = window.getSelection()
  return selection?.type === 'Range' && selection.containsNode(element, true)
}
