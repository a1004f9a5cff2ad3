import { ref, shallowReactive } from 'vue'
import { on } from '@/shell/events'
import { joined } from './joined'

interface Source<R, T> {
  idOf(record: R): string
  /** Brings a record into its object, which is `known` when it is listed already. */
  keep(record: R, known: T | undefined): T
  readPage(last: R | undefined, limit: number): Promise<R[]>
}

const pageSize = 30

/**
 * Records of the cloud on this phone. They come page by page, one by one and by live events; what changed while the
 * cloud answered is newer than its answer.
 */
export function cloudRecords<R, T>({ idOf, keep, readPage }: Source<R, T>) {
  const listed = shallowReactive(new Map<string, T>())
  const hasMore = ref(true)
  const changes = new Map<string, number>()
  let changeCount = 0
  let round = 0
  let last: R | undefined

  function list(record: R): T {
    const known = listed.get(idOf(record))
    const object = keep(record, known)
    if (object !== known) listed.set(idOf(record), object)
    return object
  }

  async function read(ask: () => Promise<R[]>) {
    const begun = changeCount
    const isNewer = (id: string) => (changes.get(id) ?? 0) > begun
    const records = await ask()
    for (const record of records) if (!isNewer(idOf(record))) list(record)
    return { records, isNewer }
  }

  const loadMore = joined(async () => {
    let begun
    do {
      begun = round
      const isFirst = !last
      const { records, isNewer } = await read(() => readPage(last, pageSize))
      if (begun !== round) continue
      if (isFirst) unlistOthers(new Set(records.map(idOf)), isNewer)
      // Without it the next page would be the first one.
      last = records.at(-1) ?? last
      hasMore.value = records.length === pageSize
    } while (begun !== round)
  })

  /** The list that was reset stays until there is another one. */
  function unlistOthers(ids: Set<string>, isNewer: (id: string) => boolean): void {
    for (const id of listed.keys()) if (!ids.has(id) && !isNewer(id)) listed.delete(id)
  }

  function reset(): void {
    round++
    last = undefined
    hasMore.value = true
  }

  const noteChange = (id: string) => changes.set(id, ++changeCount)

  on('chat.forget', () => {
    reset()
    listed.clear()
    changes.clear()
  })
  on('chat.restart', (tasks) => {
    reset()
    if (listed.size) tasks.push(loadMore())
  })

  return {
    all: (): T[] => [...listed.values()],
    find: (id: string): T | undefined => listed.get(id),
    hasMore,
    loadMore,
    reset,
    async load(ask: () => Promise<R[]>): Promise<R[]> {
      return (await read(ask)).records
    },
    /** The newest word on it. */
    put(record: R): T {
      noteChange(idOf(record))
      return list(record)
    },
    /** It was changed on this phone. */
    noteChange,
    drop(id: string): void {
      noteChange(id)
      listed.delete(id)
    },
  }
}
