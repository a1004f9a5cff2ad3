import { usePagedList } from '@/composables/usePagedList'
import { usePhonePoint } from '@/composables/usePhonePoint'
import { branchApi } from '@/services/organizations/api'
import { toJoinedBranchItem } from '@/services/organizations/joinedBranches'
import { companyPoint } from '@/services/profile/companyPoint'

/** The branches that the member has joined, with their distance from the phone or else from the member's company. */
export function useJoinedBranches() {
  const phonePoint = usePhonePoint(() => list.refresh(), { automatic: true })

  const list = usePagedList(
    async (wanted: { page: number; limit: number }) => {
      const { latitude: lat, longitude: lng } = (await phonePoint()) ?? companyPoint() ?? nowhere
      return branchApi.myList({ ...wanted, lat, lng })
    },
    { toItem: toJoinedBranchItem, keyOf: ({ id }) => id },
  )

  return list
}

const nowhere = { latitude: 0, longitude: 0 }
