import { computed, type Ref } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { usePostDeletion } from '@/composables/usePostDeletion'
import { activityApi } from '@/services/activities/api'
import type { ActivityDetail } from '@/services/activities/records'
import { copyText } from '@/services/copyText'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'

/** What organisers do about their activity, one thing at a time. */
export function useOrganiser(id: string, detail: Readonly<Ref<ActivityDetail | undefined>>) {
  const deletion = useBusy()
  const lottery = useBusy()
  const remove = usePostDeletion(id, deletion.run)
  const busy = computed(() =>
    deletion.isBusy.value ? 'deletion' : lottery.isBusy.value ? 'lottery' : undefined,
  )
  const isAllowed = () => detail.value?.isOwn && !busy.value

  async function deleteActivity(): Promise<void> {
    if (!isAllowed()) return
    await remove({
      question: { title: '删除活动', content: '是否删除活动？' },
      send: () => activityApi.delete(id),
      failureText: '删除活动失败',
      exit: '/pagesContacts/index/activity/index',
    })
  }

  async function shareLottery(): Promise<void> {
    const { data } = await activityApi.createLottery({ activity_id: detail.value!.id })
    const url = data?.url
    if (!url) throw new Error('未获取到抽奖链接')
    const copy = () => copyText(url, '抽奖链接已复制，请发送给工作人员')
    if (await copy()) return
    // Browsers copy for a page only shortly after a tap.
    const isWanted = await feedback.confirm({ title: '抽奖链接', content: url, confirmText: '复制' })
    if (isWanted && !(await copy())) throw new Error('复制失败')
  }

  async function createLottery(): Promise<void> {
    if (isAllowed()) await lottery.run(shareLottery, '发起抽奖失败')
  }

  const editActivity = () =>
    navigation.push('/pagesContacts/index/userActivity/addActivityDefault', { id })

  return { busy, deleteActivity, createLottery, editActivity }
}
