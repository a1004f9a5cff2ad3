import { ref, shallowRef } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { branchApi } from '@/services/organizations/api'
import { normalizeBranchDetail, type OrganizationDetail } from '@/services/organizations/detail'
import { fieldsOf, toNumber } from '@/services/values/fields'

/** The branch that the member presides over. Who has none reads what branches are about. */
export function useOwnBranch() {
  const branch = shallowRef<OrganizationDetail>()
  /** How many ask to join it. */
  const pendingCount = ref(0)
  /** HTML, for who has no branch; nothing until that is known. */
  const explanation = ref<string>()
  /** Why there is nothing to show. */
  const error = ref<unknown>()
  const begin = newestOnly()

  /** What is shown stays until newer is there. */
  async function load(): Promise<void> {
    const isNewest = begin()
    error.value = undefined
    try {
      await read(isNewest)
    } catch (failure) {
      if (!isNewest()) return
      if (branch.value || explanation.value !== undefined) feedback.failure(failure, '我的分会加载失败')
      else error.value = failure
    }
  }

  async function read(isNewest: () => boolean): Promise<void> {
    const record = fieldsOf((await branchApi.myDetail()).data)
    if (!record.id) {
      const text = await readExplanation()
      if (!isNewest()) return
      branch.value = undefined
      explanation.value = text
    } else if (isNewest()) {
      branch.value = normalizeBranchDetail(record)
      const { data } = await branchApi.auditNumber(branch.value.id)
      if (isNewest()) pendingCount.value = toNumber(data)
    }
  }

  return { branch, pendingCount, explanation, error, load }
}

async function readExplanation(): Promise<string> {
  const { data } = await branchApi.explain()
  return (typeof data === 'string' ? data : data?.desc) ?? ''
}
