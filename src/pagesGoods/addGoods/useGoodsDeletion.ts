import { ref } from 'vue'
import type { ConfirmOptions } from '@/composables/useConfirmDialog'
import { unlessGone } from '@/services/request/lostAnswer'
import { feedback } from '@/services/feedback/feedback'
import { goodsApi } from '@/services/goods/api'
import { leaveIfOnTop } from '@/services/navigation'
import { noteSession } from '@/services/sessionGeneration'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'

const question: ConfirmOptions = {
  title: '删除商品',
  content: '确定要删除此商品吗？',
  confirmText: '删除',
  confirmColor: 'var(--danger)',
  cancelText: '取消',
}

/** Asks whether the goods are to go, deletes them and leaves their form. */
export function useGoodsDeletion(ask: (question: ConfirmOptions) => Promise<boolean>) {
  const page = usePage()
  /** Stays true once they are gone: nothing can be done with them any more. */
  const isDeleting = ref(false)

  async function remove(id: string, forgetDraft: () => Promise<void>): Promise<void> {
    if (isDeleting.value) return
    isDeleting.value = true
    const isSameMember = noteSession()
    const isMeant = (await ask(question)) && isSameMember()
    isDeleting.value = isMeant && (await isRemoved(id))
    if (!isDeleting.value) return
    await forgetDraft()
    emit('goods.delete.success')
    feedback.toast('删除成功')
    await leaveIfOnTop(page).catch(() => feedback.toast('商品已删除，请手动返回'))
  }

  return { isDeleting, remove }
}

async function isRemoved(id: string): Promise<boolean> {
  const send = () => goodsApi.remove(id).catch((error) => unlessGone(error, () => goodsApi.detail(id)))
  try {
    await feedback.withLoading('删除中', send)
    return true
  } catch (error) {
    feedback.failure(error, '删除失败，请重试')
    return false
  }
}
