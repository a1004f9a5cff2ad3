import { computed, onScopeDispose, ref } from 'vue'
import { privateMapApi, type PrivateContactTag } from '@/services/contacts/api'
import { newestOnly } from '@/services/newestOnly'
import { noteSession } from '@/services/sessionGeneration'
import { entriesOf, fieldsOf, firstText, toText, type Id } from '@/services/values/fields'
import { on } from '@/shell/events'
import type { useMapDialogs } from './useMapDialogs'

type ShownTag = Pick<PrivateContactTag, 'id' | 'tag_name'>

/** Stands for contacts with any tags or none. */
export const allTag: ShownTag = { id: 'all', tag_name: '全部' }

/** The tags by which members sort and filter their own contacts. */
export function useContactTags(
  { openOverlay }: Pick<ReturnType<typeof useMapDialogs>, 'openOverlay'>,
  reload: () => unknown,
) {
  const tags = ref<ShownTag[]>([])
  const selected = ref<ShownTag[]>([allTag])
  /** None when all contacts are wanted. */
  const selectedIds = computed(() =>
    selected.value.filter(({ id }) => id !== allTag.id).map(({ id }) => id),
  )
  let isPickerOpen = false
  const beginLoad = newestOnly()

  function select(chosen: ShownTag[]): void {
    selected.value = chosen.length ? chosen : [allTag]
    reload()
  }

  async function loadTags(force = false): Promise<void> {
    if (tags.value.length && !force) return
    const isNewest = beginLoad()
    const isSameMember = noteSession()
    const rows = await privateMapApi.tagList().then(
      ({ data }) => data,
      () => [],
    )
    if (isNewest() && isSameMember()) tags.value = [allTag, ...shownTags(rows)]
  }

  function toggleTag(wanted: Id): void {
    if (wanted === allTag.id) return select([])
    const others = selected.value.filter(({ id }) => id !== allTag.id && id !== wanted)
    const isChosen = selectedIds.value.includes(wanted)
    select(isChosen ? others : [...others, ...tags.value.filter(({ id }) => id === wanted)])
  }

  async function openLabelSelect(): Promise<void> {
    if (isPickerOpen) return
    isPickerOpen = true
    const query = { type: 'labels', selected: JSON.stringify(selectedIds.value) }
    isPickerOpen = await openOverlay(query, '标签页面打开失败')
  }

  /** For another member, or none. */
  function forgetTags(): void {
    beginLoad()
    tags.value = []
    selected.value = [allTag]
  }

  onScopeDispose(
    on('connect:labelSelectResult', ({ confirmed, items }) => {
      isPickerOpen = false
      if (confirmed) select(shownTags(items))
    }),
  )
  onScopeDispose(
    on('connect:labelTagListChange', (list) => (tags.value = [allTag, ...shownTags(list)])),
  )
  onScopeDispose(
    on('connect:labelTagsDeleted', (deleted) => {
      const gone = deleted.map(({ id }) => toText(id))
      const isLeft = ({ id }: ShownTag) => !gone.includes(toText(id))
      tags.value = tags.value.filter(isLeft)
      const left = selected.value.filter(isLeft)
      if (left.length < selected.value.length) select(left)
    }),
  )

  return { tags, selected, selectedIds, loadTags, toggleTag, openLabelSelect, forgetTags }
}

/** The member's own tags that have a name. */
function shownTags(rows: PrivateContactTag[]): ShownTag[] {
  return entriesOf(rows).flatMap((row) => {
    const { tag_name, identity_name, name } = fieldsOf(row)
    const shown = firstText(tag_name, identity_name, name)
    return row.id && row.id !== allTag.id && shown ? [{ id: row.id, tag_name: shown }] : []
  })
}
