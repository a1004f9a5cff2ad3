import { watch } from 'vue'
import { useRecord } from '@/composables/useRecord'
import type { OrganizationKind } from '@/services/organizations/detail'
import { organizationKinds, readOrganization } from '@/services/organizations/kinds'
import { currentMemberId } from '@/services/profile/memberId'

/** An organisation and its people. */
export function useOrganization(kind: OrganizationKind, id: string) {
  const { api, toChart } = organizationKinds[kind]
  const people = useRecord(async () => (await api.jobs(id)).data ?? [])

  const organization = useRecord(async () => {
    const arrival = id && people.load()
    const detail = await readOrganization(kind, id)
    // A branch is shown with its people or not at all.
    if (kind === 'branch') await arrival
    if (kind === 'branch' && people.error.value) throw people.error.value
    return detail
  })

  // Members see who their friends are.
  watch(currentMemberId, organization.load)
  void organization.load()
  return { organization, people, toChart }
}
