import { showableUrl } from '../files'

/** Hands a file of the phone over to the browser, which keeps it under this name and offers to open it. */
export async function saveDocument(path: string, name: string): Promise<void> {
  const link = document.createElement('a')
  // What stands before a "/" would pass for a folder, and be left out.
  link.download = name.replaceAll('/', '_')
  link.href = await showableUrl(path)
  link.click()
}
