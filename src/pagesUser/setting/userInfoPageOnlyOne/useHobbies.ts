import { onScopeDispose, type Ref } from 'vue'
import { navigation } from '@/services/navigation'
import type { ProfileForm } from '@/services/profile/fields'
import { on } from '@/shell/events'

/** Hobbies are picked on a page of their own, which hands back all of them. */
export function useHobbies(form: Ref<ProfileForm>) {
  onScopeDispose(
    on('hobby.back', (tags) => {
      form.value.hobbies = (tags ?? []).map(({ id, tag_name }) => ({ id, tag_name }))
    }),
  )

  function editHobbies(): Promise<void> {
    const tagIdsStr = form.value.hobbies.map(({ id }) => id).join()
    return navigation.push('/pagesRegistered/hobby', { tagIdsStr })
  }

  return { editHobbies }
}
