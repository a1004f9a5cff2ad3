import { computed, ref } from 'vue'
import { useReturn } from '@/composables/useReturned'
import { formApi, type Tag } from '@/services/catalog/api'
import { pathOf } from '@/services/navigation'
import { newestOnly } from '@/services/newestOnly'
import { toPage } from '@/services/request/pages'
import { toText } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { onUnload, usePage } from '@/shell/pages/page'
import { renamePage } from '@/shell/pages/stack'

interface InterestTag extends Tag {
  checked: boolean
  disabled: boolean
}

declare module '@/shell/events' {
  interface AppEvents {
    /** The interests that were picked, for the page that asked for them. */
    'hobby.back': InterestTag[]
  }
}

const interests = { type: 4, is_only_child: 1 }

/** The tags to pick from, and the picked ones, which go to the page below when this one closes. */
export function useInterests(given: readonly string[]) {
  const page = usePage()
  const tellBelow = useReturn()
  const searchText = ref('')
  const tags = ref<InterestTag[]>([])
  const status = ref<'loading' | 'searching' | 'failed' | 'ready'>('loading')
  /** What the shown tags were searched by. */
  const shownFor = ref('')
  const isCreating = ref(false)
  const pickedIds = new Set(given)
  /** In the order in which they were picked or found. */
  const picked = new Map<string, InterestTag>()
  /** Until then most of the picked tags are known by their ids alone. */
  let hasReadAll = false
  const beginLoad = newestOnly()

  async function read(tagName: string): Promise<InterestTag[]> {
    const { data } = await formApi.hobbies({ ...interests, is_all: 1, tag_name: tagName })
    const found = toPage<Tag>(data).items.map((tag) => ({
      ...tag,
      checked: pickedIds.has(String(tag.id)),
      disabled: false,
    }))
    found.filter(({ checked }) => checked).forEach(remember)
    hasReadAll ||= !tagName
    return found
  }

  async function load(): Promise<void> {
    const isNewest = beginLoad()
    const text = searchText.value.trim()
    const hasList = status.value === 'ready' || status.value === 'searching'
    status.value = hasList ? 'searching' : 'loading'
    try {
      if (text && !hasReadAll) await read('')
      const found = await read(text)
      if (!isNewest()) return
      tags.value = found
      shownFor.value = text
      status.value = 'ready'
    } catch {
      // A list that is there stays.
      if (isNewest()) status.value = hasList ? 'ready' : 'failed'
    }
  }

  function remember(tag: InterestTag): void {
    picked.set(String(tag.id), { ...tag })
  }

  function toggle(tag: InterestTag): void {
    const id = String(tag.id)
    tag.checked = !tag.checked
    if (tag.checked) {
      pickedIds.add(id)
      remember(tag)
    } else {
      pickedIds.delete(id)
      picked.delete(id)
    }
    // When the app is loaded anew, only the address is left.
    void renamePage(page, pathOf(page, { ...page.query, tagIdsStr: [...pickedIds].join() }))
  }

  /** A tag that nobody has made yet goes where the first of the others stands. */
  async function create(): Promise<void> {
    if (isCreating.value) return
    isCreating.value = true
    try {
      const { data } = await formApi.hobbies({ ...interests, limit: 1 })
      const [first] = toPage<Tag>(data).items
      if (!first) return
      const parent_id_arr = JSON.parse(toText(first.parent_id_arr))
      await formApi.addHobby({ tag_name: shownFor.value, type: interests.type, parent_id_arr }).finally(load)
    } catch {
      // The list shows whether the server has it all the same.
    } finally {
      isCreating.value = false
    }
  }

  onUnload(() => {
    if (hasReadAll) tellBelow(() => emit('hobby.back', [...picked.values()]))
  })

  return {
    searchText,
    tags,
    status,
    shownFor,
    /** A search without a result can become a new tag. */
    missing: computed(() => (tags.value.length ? '' : shownFor.value)),
    isCreating,
    load,
    toggle,
    create,
  }
}
