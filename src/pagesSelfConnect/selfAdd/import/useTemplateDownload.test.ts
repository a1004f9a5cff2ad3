import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { appMonitor } from '@/services/tracking/appMonitor'
import { writeClipboard } from '@/shell/clipboard'
import { ShellError } from '@/shell/errors'
import { openDocument, saveToPhone } from '@/shell/host/documents'
import { downloadFile } from '@/shell/media/download'
import { useTemplateDownload } from './useTemplateDownload'

vi.mock('@/shell/clipboard')
vi.mock('@/shell/host/documents')
vi.mock('@/shell/media/download')

const name = '私有人脉导入模板.xlsx'
let modal: MockInstance<typeof feedback.modal>
let confirm: MockInstance<typeof feedback.confirm>

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(appMonitor, 'markAction').mockResolvedValue(null)
  modal = vi.spyOn(feedback, 'modal').mockResolvedValue({} as never)
  confirm = vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
  vi.mocked(downloadFile).mockReset().mockResolvedValue('blob:template')
  vi.mocked(saveToPhone).mockReset().mockResolvedValue('downloads')
  vi.mocked(openDocument).mockReset().mockResolvedValue()
  vi.mocked(writeClipboard).mockReset().mockResolvedValue()
})

it.each([
  ['cancel', '已取消保存到系统文件目录。'],
  ['disk full', '保存到系统文件目录失败。'],
])('can open a template that the phone did not save because of "%s"', async (reason, text) => {
  vi.mocked(saveToPhone).mockRejectedValue(new ShellError(`saveDocument:fail ${reason}`))
  vi.mocked(openDocument).mockRejectedValue(new Error('no app'))
  await useTemplateDownload().download()
  expect(confirm).toHaveBeenCalledWith(
    expect.objectContaining({ title: '未保存到系统目录', content: expect.stringContaining(text) }),
  )
  expect(openDocument).toHaveBeenCalledWith('blob:template', name)
  expect(modal).toHaveBeenCalledWith(expect.objectContaining({ title: '打开失败' }))
})

it('leaves it to a browser to open what it has downloaded', async () => {
  vi.mocked(saveToPhone).mockResolvedValue('browser')
  await useTemplateDownload().download()
  expect(modal).toHaveBeenCalledWith(expect.objectContaining({ title: '已开始下载', showCancel: false }))
  expect(confirm).not.toHaveBeenCalled()
})

it('hands over the link of a template that could not be loaded, to copy by hand where nothing else works', async () => {
  vi.mocked(downloadFile).mockRejectedValue(new Error('offline'))
  const { download, isDownloading } = useTemplateDownload()
  await download()
  const link = expect.stringMatching(/^https?:.*\/download\/tempate$/)
  expect(writeClipboard).toHaveBeenCalledWith(link)
  expect(modal).toHaveBeenLastCalledWith(expect.objectContaining({ title: '下载提示' }))

  vi.mocked(writeClipboard).mockRejectedValue(new Error('refused'))
  await download()
  expect(modal).toHaveBeenLastCalledWith(
    expect.objectContaining({ content: expect.stringMatching(/请长按选中.*\nhttps?:.*tempate$/) }),
  )
  expect(isDownloading.value).toBe(false)
})
