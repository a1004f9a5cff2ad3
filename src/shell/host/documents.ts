import { ShellError } from '../errors'
import { readFile } from '../files'
import { saveDocument } from '../media/saveDocument'
import { phone } from '../phone'
import { simulation } from './simulation'
import { suppliedService } from './supplied'

/** Where members find a file outside the app. */
export type DocumentPlace = 'downloads' | 'files' | 'wechat'

/** Both throw an error whose `errMsg` holds "cancel" when the member changes their mind. */
export interface DocumentService {
  /** Puts a copy among the phone's own files. */
  save(file: File, name: string): Promise<DocumentPlace>
  /** Shows a file in whichever app reads files with the ending of its name. */
  open(file: File, name: string): Promise<void>
}

declare module './supplied' {
  interface HostServices {
    documents: DocumentService
  }
}

async function documentService(): Promise<DocumentService | undefined> {
  const supplied = suppliedService('documents')
  return supplied ?? (phone.os && (await simulation?.documents())?.simulatedDocuments)
}

/** Plain browsers keep files among their downloads, and open them there. */
export async function saveToPhone(path: string, name: string): Promise<DocumentPlace | 'browser'> {
  const service = await documentService()
  if (service) return service.save(await readFile(path), name)
  await saveDocument(path, name)
  return 'browser'
}

export async function openDocument(path: string, name: string): Promise<void> {
  const service = await documentService()
  if (!service) throw new ShellError('openDocument:fail not supported', '此设备无法打开文件')
  await service.open(await readFile(path), name)
}
