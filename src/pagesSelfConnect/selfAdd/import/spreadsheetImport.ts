import { computed, reactive, ref, watch } from 'vue'
import { privateMapApi, type ImportProgress } from '@/services/contacts/api'
import { feedback } from '@/services/feedback/feedback'
import { pickFiles } from '@/services/mediaPicker'
import { currentMemberId } from '@/services/profile/memberId'
import { noteSession } from '@/services/sessionGeneration'
import { appMonitor } from '@/services/tracking/appMonitor'
import { entriesOf, toNumber, type Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { removeFile } from '@/shell/files'
import type { ChosenFile } from '@/shell/media/chooser'
import { store } from '@/store'
import { startedImport } from './answer'

const pollInterval = 2000
const page = '添加私有人脉'

/** "uploading" lasts until the server has read the whole file. */
const state = ref<'idle' | 'uploading' | 'done'>('idle')
const file = reactive({ name: '', size: 0 })
const progress = ref(0)
/** What became of the rows, and why some of them failed. */
const result = reactive({ success: 0, failure: 0, reasons: [] as string[] })
const isBusy = computed(() => state.value === 'uploading')
const countsText = computed(() => `${result.success}条成功，${result.failure}条失败`)
const status = computed(() => (state.value === 'done' ? `导入完成：${countsText.value}` : '正在读取文件…'))
/** Somebody looks at all this; else the member is told how it ended, wherever they are. */
const isWatched = ref(false)

const importId = ref<Id>()
watch(
  () => (store.state.app.backgrounded ? undefined : importId.value),
  (id, _, onCleanup) => {
    if (id === undefined) return
    void query(id)
    const timer = setInterval(query, pollInterval, id)
    onCleanup(() => clearInterval(timer))
  },
)
watch(currentMemberId, () => end('idle', 0))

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
  const isSameMember = noteSession()
  Object.assign(file, { name, size })
  Object.assign(result, { success: 0, failure: 0, reasons: [] })
  progress.value = 0
  state.value = 'uploading'
  const onProgress = (percent: number) => (progress.value = Math.round(percent))
  try {
    const send = () => privateMapApi.importFile(path, { onProgress })
    const id = startedImport(await feedback.withLoading('正在上传中', send))
    if (isSameMember()) importId.value = id
  } catch (error) {
    void appMonitor.markAction(page, 'selfAdd-handleUploadFile-done', '私有人脉-上传文件失败')
    if (!isSameMember()) return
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

function complete({ count, failure_count, failure_reasons }: ImportProgress): void {
  const reasons = entriesOf(failure_reasons)
  Object.assign(result, { success: toNumber(count), failure: toNumber(failure_count), reasons })
  end('done', 100)
  emit('connectMy:refresh')
  void appMonitor.markAction('selfAdd', 'selfAdd-import-completed', '私有人脉-导入完成')
  if (isWatched.value) return
  if (reasons.length) tell('导入完成', [countsText.value, ...reasons].join('\n'))
  else feedback.toast(status.value)
}

function fail({ failure_reasons }: ImportProgress): void {
  end('idle', 0)
  void appMonitor.markAction(page, 'selfAdd-import-failed', '私有人脉-导入失败')
  tell('导入失败', entriesOf(failure_reasons).join('; ') || '导入失败，请稍后重试')
}

const tell = (title: string, content: string) =>
  void feedback.modal({ title, content, showCancel: false, global: true })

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

/**
 * Brings a spreadsheet into the member's book, one at a time. The server takes its time to read it; it is asked how
 * far it is until it has finished or the session ends, whatever page the member has gone to.
 */
export const spreadsheetImport = { state, file, progress, result, isBusy, status, isWatched, chooseFile, reset }
