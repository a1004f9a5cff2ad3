import { computed, reactive, ref, watch } from 'vue'
import { privateMapApi, type ImportProgress } from '@/services/contacts/api'
import { feedback } from '@/services/feedback/feedback'
import { pickFiles } from '@/services/mediaPicker'
import { appMonitor } from '@/services/tracking/appMonitor'
import { entriesOf, toNumber, type Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { removeFile } from '@/shell/files'
import type { ChosenFile } from '@/shell/media/chooser'
import { onHide, onShow } from '@/shell/pages/page'
import { store } from '@/store'
import { startedImport } from './answer'

const pollInterval = 2000
const page = '添加私有人脉'

/** One import at a time. It goes on at the server whether or not anybody looks; only a shown page asks for it. */
export function useSpreadsheetImport() {
  /** "uploading" lasts until the server has read the whole file. */
  const state = ref<'idle' | 'uploading' | 'done'>('idle')
  const file = reactive({ name: '', size: 0 })
  const progress = ref(0)
  const counts = reactive({ success: 0, failure: 0 })
  const isBusy = computed(() => state.value === 'uploading')
  const status = computed(() =>
    state.value === 'done' ? `导入完成：${counts.success}条成功，${counts.failure}条失败` : '正在读取文件…',
  )

  const importId = ref<Id>()
  const isPageShown = ref(true)
  onShow(() => (isPageShown.value = true))
  onHide(() => (isPageShown.value = false))
  watch(
    () => (isPageShown.value && !store.state.app.backgrounded ? importId.value : undefined),
    (id, _, onCleanup) => {
      if (id === undefined) return
      void query(id)
      const timer = setInterval(query, pollInterval, id)
      onCleanup(() => clearInterval(timer))
    },
  )

  async function chooseFile(): Promise<void> {
    if (isBusy.value) return feedback.toast('正在处理中，请稍后')
    void appMonitor.markAction(page, 'selfAdd-chooseFile', '私有人脉-选择文件')
    try {
      const [picked] = await pickFiles({ extensions: ['xlsx', 'xls', 'csv'], multiple: false })
      if (picked) await upload(picked)
    } catch (error) {
      feedback.failure(error, '文件选择失败，请重试')
    }
  }

  async function upload({ path, name, size }: ChosenFile): Promise<void> {
    void appMonitor.markAction(page, 'selfAdd-handleUploadFile', '私有人脉-上传文件')
    Object.assign(file, { name, size })
    Object.assign(counts, { success: 0, failure: 0 })
    progress.value = 0
    state.value = 'uploading'
    const onProgress = (percent: number) => (progress.value = Math.round(percent))
    try {
      const send = () => privateMapApi.importFile(path, { onProgress })
      importId.value = startedImport(await feedback.withLoading('正在上传中', send))
    } catch (error) {
      void appMonitor.markAction(page, 'selfAdd-handleUploadFile-done', '私有人脉-上传文件失败')
      end('idle', 0)
      feedback.failure(error, '上传失败')
    } finally {
      void removeFile(path)
    }
  }

  async function query(id: Id): Promise<void> {
    // Whatever goes wrong here, the next query asks again.
    const answer = await privateMapApi.importProgress(id).catch(() => undefined)
    if (answer?.data && id === importId.value) take(answer.data)
  }

  function take(answer: ImportProgress): void {
    if (answer.status === 'completed') complete(answer)
    else if (answer.status === 'failed') fail(answer)
    else progress.value = toNumber(answer.percentage)
  }

  function complete({ count, failure_count }: ImportProgress): void {
    Object.assign(counts, { success: toNumber(count), failure: toNumber(failure_count) })
    end('done', 100)
    emit('connectMy:refresh')
    void appMonitor.markAction('selfAdd', 'selfAdd-import-completed', '私有人脉-导入完成')
  }

  function fail({ failure_reasons }: ImportProgress): void {
    end('idle', 0)
    void appMonitor.markAction(page, 'selfAdd-import-failed', '私有人脉-导入失败')
    const content = entriesOf(failure_reasons).join('; ') || '导入失败，请稍后重试'
    void feedback.modal({ title: '导入失败', content, showCancel: false })
  }

  /** Answers that are still on their way no longer count. */
  function end(next: 'idle' | 'done', percent: number): void {
    importId.value = undefined
    progress.value = percent
    state.value = next
  }

  /** A finished import makes room for the next one. */
  function reset(): void {
    if (!isBusy.value) state.value = 'idle'
  }

  return { state, file, progress, counts, isBusy, status, chooseFile, reset }
}
