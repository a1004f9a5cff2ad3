import { showableUrl } from '../files'

/** Hands a file of the phone over to the browser, which keeps it under this name and offers to open it. */
export async function saveDocument(path: string, name: string): Promise<void> {
  const link = document.createElement('a')
  link.download = name
  link.href = await showableUrl(path)
  link.click()
}
