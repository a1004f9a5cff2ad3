import { onScopeDispose, reactive, ref, watch } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { feedback } from '@/services/feedback/feedback'
import { goodNewsApi } from '@/services/goodNews/api'
import { partyPicked, type GoodNewsRecord, type PickedParty } from '@/services/goodNews/records'
import { on } from '@/shell/events'

const needed = [
  ['pa_name', '请填写甲方用户姓名'],
  ['pa_company_name', '请填写甲方用户公司名称和职务'],
  ['pb_name', '请填写乙方用户姓名'],
  ['pb_company_name', '请填写乙方用户公司名称和职务'],
  ['desc', '请填写项目详情'],
] as const

/** Good news while it is written, and its way to the platform. */
export function useGoodNewsForm() {
  const form = reactive<GoodNewsRecord>({
    pa_name: '',
    pa_company_name: '',
    pb_name: '',
    pb_company_name: '',
    pa_user_id: 0,
    pb_user_id: 0,
    desc: '',
  })
  const { isBusy, run } = useBusy()
  const isSent = ref(false)

  for (const party of ['pa', 'pb'] as const) {
    /** The id comes last, as another name drops the one before. */
    function pick({ data }: PickedParty): void {
      form[`${party}_name`] = data.name
      form[`${party}_company_name`] = `${data.company_name} ${data.job_name}`
      form[`${party}_user_id`] = data.id
    }
    onScopeDispose(on(partyPicked[party], pick))

    /** A name of which no letter is left is somebody else's, also where one was typed over the other. */
    function forget(name: string, before: string): void {
      if (![...name].some((letter) => before.includes(letter))) form[`${party}_user_id`] = 0
    }
    watch(() => form[`${party}_name`], forget, { flush: 'sync' })
  }

  async function publish(): Promise<void> {
    if (isBusy.value || isSent.value) return
    const gap = needed.find(([field]) => !form[field])
    if (gap) return feedback.toast(gap[1])
    const send = () => feedback.withLoading('', () => goodNewsApi.add({ ...form }))
    isSent.value = await run(send, '发布失败')
  }

  return { form, isBusy, isSent, publish }
}
