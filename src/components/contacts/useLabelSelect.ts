import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { privateMapApi, type PrivateContactTag } from '@/services/contacts/api'
import { feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { entriesOf, type Id } from '@/services/values/fields'

const searchDelay = 300

interface Listeners {
  /** Gets all tags, whatever was searched for. */
  listChanged: (tags: PrivateContactTag[]) => void
  deleted: (tags: PrivateContactTag[]) => void
}

/** The member's own tags: which are shown and chosen, and what is done to them at the server. */
export function useLabelSelect({ listChanged, deleted }: Listeners) {
  const keyword = ref('')
  const tags = shallowRef<PrivateContactTag[]>([])
  const status = ref<'loading' | 'ready' | 'failed'>('loading')
  const isDeleteMode = ref(false)
  const isNaming = ref(false)
  /** Tags that go when the member confirms it. */
  const doomed = shallowRef<PrivateContactTag[]>([])
  const isBusy = ref(false)
  /** Ids as text, since they come as numbers and as texts. */
  const chosen = ref(new Set<string>())
  /** Ticked in the delete mode, which leaves alone what is chosen. */
  const unwanted = ref(new Set<string>())
  const selected = computed(() => (isDeleteMode.value ? unwanted : chosen).value)

  let allTags: PrivateContactTag[] = []
  const beginLoad = newestOnly()
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Answers what it has read, though a later search may already be shown. */
  async function load(): Promise<PrivateContactTag[] | undefined> {
    clearTimeout(timer)
    const isNewest = beginLoad()
    const name = keyword.value
    status.value = 'loading'
    const found = await privateMapApi.tagList(name).then(
      ({ data }) => entriesOf(data),
      () => undefined,
    )
    if (found && !name) allTags = found
    if (!isNewest()) return found
    tags.value = found ?? []
    status.value = found ? 'ready' : 'failed'
    return found
  }

  function search(text: string): void {
    keyword.value = text
    clearTimeout(timer)
    timer = setTimeout(load, searchDelay)
  }
  onScopeDispose(() => clearTimeout(timer))

  async function reloadAll(): Promise<PrivateContactTag[]> {
    keyword.value = ''
    const found = await load()
    if (found) listChanged(found)
    return found ?? []
  }

  const isSelected = ({ id }: PrivateContactTag) => selected.value.has(String(id))

  /** The ticked tags, also those that the search hides. */
  function selectedTags(): PrivateContactTag[] {
    const known = new Map([...allTags, ...tags.value].map((tag) => [String(tag.id), tag]))
    return [...known.values()].filter(isSelected)
  }

  function toggle(tag: PrivateContactTag): void {
    const id = String(tag.id)
    if (!selected.value.delete(id)) selected.value.add(id)
  }

  function setDeleteMode(isOn: boolean): void {
    isDeleteMode.value = isOn
    unwanted.value.clear()
  }

  function start(ids: readonly Id[]): void {
    setDeleteMode(false)
    chosen.value = new Set(ids.map(String))
    keyword.value = ''
    doomed.value = []
    void load()
  }

  /** One change at a time. The member waits until the new list is there, for others need it too. */
  async function change(task: () => Promise<unknown>, failure: string): Promise<void> {
    if (isBusy.value) return
    isBusy.value = true
    try {
      await feedback.withLoading('', task)
    } catch (error) {
      feedback.failure(error, failure)
    }
    isBusy.value = false
  }

  async function create(name: string): Promise<void> {
    const tag_name = name.trim()
    if (!tag_name) return
    await change(async () => {
      await privateMapApi.tagAdd({ tag_name })
      isNaming.value = false
      feedback.toast('标签已创建')
      const created = (await reloadAll()).find((tag) => tag.tag_name === tag_name)
      if (created) chosen.value.add(String(created.id))
    }, '创建失败')
  }

  const importCommon = () =>
    change(() => privateMapApi.tagAddBatch().finally(reloadAll), '导入失败')

  function askToDelete(): void {
    doomed.value = selectedTags()
    if (!doomed.value.length) feedback.toast('请选择要删除的标签')
  }

  async function deleteDoomed(): Promise<void> {
    const leaving = doomed.value
    doomed.value = []
    if (!leaving.length) return
    await change(async () => {
      await privateMapApi.tagDelete(leaving.map(({ id }) => id))
      feedback.toast('删除成功')
      deleted(leaving)
      for (const { id } of leaving) chosen.value.delete(String(id))
      setDeleteMode(false)
      await reloadAll()
    }, '删除失败')
  }

  return {
    keyword,
    tags,
    status,
    isDeleteMode,
    isNaming,
    doomed,
    isBusy,
    start,
    load,
    search,
    isSelected,
    selectedTags,
    toggle,
    setDeleteMode,
    create,
    importCommon,
    askToDelete,
    deleteDoomed,
  }
}
