import { reactive, watch } from 'vue'
import { peopleQuery } from '@/components/people/peopleQuery'
import { useContactSync } from '@/composables/useContactSync'
import { usePagedList } from '@/composables/usePagedList'
import { usePhonePoint } from '@/composables/usePhonePoint'
import { personKey, toContactCard } from '@/services/contacts/records'
import { relationshipApi } from '@/services/friends/api'
import type { MapPoint } from '@/services/location/coordinates'
import { companyPoint } from '@/services/profile/companyPoint'
import { currentMemberId } from '@/services/profile/memberId'
import { usePage } from '@/shell/pages/page'

/** The middle of Beijing, for members of whom no place is known. */
const capital: MapPoint = { latitude: 39.909, longitude: 116.39742 }

/** The members near the phone, nearest first, and what they are looked through for. */
export function useNearbyMembers() {
  const { branch_id = '' } = usePage().query
  const query = reactive(peopleQuery())
  const phonePoint = usePhonePoint(() => list.refresh(), { automatic: true })

  const list = usePagedList(
    async (wanted: typeof query & { page: number; limit: number }) => {
      const { latitude: lat, longitude: lng } = (await phonePoint()) ?? companyPoint() ?? capital
      return relationshipApi.nearby({ ...wanted, branch_id, lat, lng, is_old: 2 })
    },
    { criteria: () => ({ ...query }), toItem: (row) => toContactCard(row), keyOf: personKey },
  )
  useContactSync(list, 'nearby')
  watch(currentMemberId, list.refresh)
  void list.search()

  return { query, list }
}
