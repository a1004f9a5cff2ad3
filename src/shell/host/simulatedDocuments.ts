/*
 * Plays the phone's document service by asking in a prompt how the system reacts. Saving starts a
 * browser download once a place is chosen; opening shows no file and just resolves or throws.
 */
import { ShellError } from '../errors'
import { registerFile } from '../files'
import { saveDocument } from '../media/saveDocument'
import type { DocumentPlace, DocumentService } from './documents'
import { askSystemPrompt } from './systemPrompt'

/** The browser's downloads take the place of all folders on the phone. */
export const simulatedDocuments: DocumentService = {
  async save(file, name) {
    const choice = await askSystemPrompt<DocumentPlace | 'cancel' | 'fail'>({
      title: '保存文件',
      text: name,
      answers: { downloads: '存到“下载”', files: '选择其他位置', cancel: '取消', fail: '存储空间不足' },
    })
    // Cancelling gives "saveDocument:fail cancel", and the word "cancel" tells callers that
    // nothing went wrong.
    if (choice === 'cancel' || choice === 'fail') throw new ShellError(`saveDocument:fail ${choice}`, '文件未保存')
    // `saveDocument` takes a path, so the file needs an address first.
    await saveDocument(registerFile(file), name)
    return choice
  },

  async open(_, name) {
    const choice = await askSystemPrompt({
      title: '打开文件',
      text: name,
      answers: { open: '用表格应用打开', fail: '没有可用的应用' },
    })
    if (choice === 'fail') throw new ShellError('openDocument:fail no app', '没有可以打开此文件的应用')
  },
}
