import { ref } from 'vue'
import { privateMapApi } from '@/services/contacts/api'
import { feedback } from '@/services/feedback/feedback'
import type { ModalOptions } from '@/services/feedback/modalQueue'
import { machineText } from '@/services/permissions/failures'
import { appMonitor, reportScopedError } from '@/services/tracking/appMonitor'
import { writeClipboard } from '@/shell/clipboard'
import { fullAddress } from '@/shell/externalLink'
import { openDocument, saveToPhone, type DocumentPlace } from '@/shell/host/documents'
import { downloadFile } from '@/shell/media/download'

const templateName = '私有人脉导入模板.xlsx'
const keptInApp = '模板仍保留在Tavlo人脉应用本地，可点击“打开文件”查看。'

const savedTexts: Record<DocumentPlace | 'browser', string> = {
  downloads: '模板已保存到系统“下载”目录，可在手机文件管理器中查看。',
  files: '模板已保存到系统文件界面选定的位置，请在所选位置查看。',
  wechat: '模板已保存到微信小程序本地。编辑后请把文件发到微信聊天，再从聊天文件上传。',
  browser: '已交由浏览器下载，请在浏览器下载记录中查看。',
}

const mark = (step: string, action: string) =>
  void appMonitor.markAction('添加私有人脉', `selfAdd-downloadTemplate${step}`, `私有人脉-下载模板${action}`)

/** Brings the spreadsheet that members fill in onto the phone. */
export function useTemplateDownload() {
  const isDownloading = ref(false)

  async function download(): Promise<void> {
    if (isDownloading.value) return
    isDownloading.value = true
    mark('', '')
    const url = fullAddress(privateMapApi.importTemplateUrl())
    const path = await feedback
      .withLoading('正在下载', () => downloadFile(url))
      .catch((error) => reportScopedError(error, 'contacts.template'))
      .finally(() => (isDownloading.value = false))
    if (path) return save(path)
    mark('-fail', '-保存失败')
    await offerLink(url)
  }

  return { isDownloading, download }
}

async function save(path: string): Promise<void> {
  try {
    const place = await saveToPhone(path, templateName)
    mark('-success', '-保存成功')
    const look: ModalOptions = { dialogType: 'success', content: savedTexts[place] }
    if (place === 'browser') await tell({ ...look, title: '已开始下载' })
    else await offerToOpen(path, { ...look, title: '下载成功' })
  } catch (error) {
    mark('-export-fail', '-系统保存未完成')
    const reason = machineText(error).includes('cancel') ? '已取消保存到系统文件目录。' : '保存到系统文件目录失败。'
    await offerToOpen(path, { title: '未保存到系统目录', content: reason + keptInApp })
  }
}

const tell = (look: ModalOptions) => feedback.modal({ ...look, showCancel: false, confirmText: '知道了' })

async function offerToOpen(path: string, look: ModalOptions): Promise<void> {
  if (!(await feedback.confirm({ ...look, confirmText: '打开文件', cancelText: '知道了' }))) return
  await openDocument(path, templateName).catch(() =>
    tell({ title: '打开失败', content: '模板已保存到本地，请在文件管理器或已保存的文件中打开。' }),
  )
}

/** Another browser may get what the app could not. */
async function offerLink(url: string): Promise<void> {
  const wantsLink = await feedback.confirm({
    title: '下载失败',
    content: '模板下载或保存失败，请检查网络后重试；也可复制链接到浏览器下载。',
    confirmText: '复制链接',
    cancelText: '知道了',
  })
  if (!wantsLink) return
  await writeClipboard(url).then(
    () => tell({ dialogType: 'success', title: '下载提示', content: '链接已复制，请在浏览器地址栏粘贴链接下载。' }),
    () => feedback.modal({ content: `复制失败，请长按选中复制到浏览器打开\n${url}`, showCancel: false }),
  )
}
