import { shallowReactive } from 'vue'
import type { FriendSyncTask } from '@/services/im/friendTasks'
import { currentMemberId } from '@/services/profile/memberId'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import { storage } from '@/services/storage'
import { withTimeLimit } from '@/services/timeLimit'
import { appMonitor } from '@/services/tracking/appMonitor'
import { inTurn } from '@/services/turns'
import { fieldsOf, toText } from '@/services/values/fields'
import { readAllFriends } from './friendList'

interface PendingSyncOptions<Task> {
  /** Tells the queue from others, on the phone and in reports. */
  namespace: string
  run: (task: Task) => Promise<unknown>
  /** Whether a task that waits still has a point, now that these are the member's friends. */
  keepTask: (task: Task, friendIds: ReadonlySet<string>) => boolean
}

export interface PendingSyncStore<Task extends FriendSyncTask = FriendSyncTask> {
  /** What waits for a member, without what is still being tried for the first time; reactive. */
  list: (owner?: string) => readonly Task[]
  /** Puts the task in the place of an older one about the same friend, and tries it at once: true when it waits on. */
  put: (task: Task) => Promise<boolean>
  /** Tries what waits and still has a point; answers with how many are left. */
  retry: () => Promise<number>
}

/** Milliseconds that a member waits for the chat at most; it goes on by itself. */
const patience = 5000

/** What the chat has yet to learn of the member's friendships. It is kept on the phone until the chat has it. */
export function createPendingSyncStore<Task extends FriendSyncTask>({
  namespace,
  run,
  keepTask,
}: PendingSyncOptions<Task>): PendingSyncStore<Task> {
  const changed = shallowReactive(new Map<string, readonly Task[]>())
  const firstTries = shallowReactive(new Set<Task>())
  const report = (error: unknown, context: object) =>
    appMonitor.reportError(error, { module: namespace, ...context })

  const keyOf = (owner: string) => `relationship:${namespace}:v1:${encodeURIComponent(owner)}`

  function stored(owner: string): Task[] {
    const tasks = storage.get<unknown>(keyOf(owner))
    const isOwn = (task: unknown): task is Task => {
      const { ownerUserId, friendUserId } = fieldsOf(task)
      return ownerUserId === owner && toText(friendUserId) !== ''
    }
    return Array.isArray(tasks) ? tasks.filter(isOwn) : []
  }

  function list(owner = currentMemberId()): readonly Task[] {
    return owner ? (changed.get(owner) ?? stored(owner)) : []
  }

  function save(owner: string, tasks: readonly Task[]): void {
    changed.set(owner, tasks)
    try {
      if (tasks.length) storage.set(keyOf(owner), tasks)
      else storage.remove(keyOf(owner))
    } catch (error) {
      report(error, { operation: 'persistImSync' })
    }
  }

  const drop = (owner: string, isDone: (task: Task) => boolean) =>
    save(
      owner,
      list(owner).filter((task) => !isDone(task)),
    )

  /** One step about a friend ends before the next one begins. */
  function attempt(task: Task): Promise<void> {
    const { ownerUserId, friendUserId } = task
    return inTurn(`friend ${friendUserId}`, async () => {
      // A newer task has taken its place.
      if (!list(ownerUserId).includes(task)) return
      try {
        await run(task)
        drop(ownerUserId, (other) => other === task)
      } catch (error) {
        report(error, { operation: 'syncFriend', userId: friendUserId })
      }
    })
  }

  /** Answers whether it could be told. Tasks that come meanwhile are newer than the answer. */
  async function dropPointless(owner: string, isCurrent: () => boolean): Promise<boolean> {
    const tasks = list(owner)
    try {
      const friends = await readAllFriends()
      if (!isCurrent()) return false
      const friendIds = new Set(friends.map(({ id }) => toText(id)))
      drop(owner, (task) => tasks.includes(task) && !keepTask(task, friendIds))
      return true
    } catch (error) {
      report(error, { operation: 'verifyPendingSync' })
      return false
    }
  }

  async function retry(): Promise<number> {
    const [owner, isCurrent] = [currentMemberId(), noteSession()]
    const tasks = list(owner)
    if (!tasks.length) return 0
    // From here on each task is the same object, whoever reads the list.
    changed.set(owner, tasks)
    if (await dropPointless(owner, isCurrent)) {
      for (const task of list(owner)) if (isCurrent()) await attempt(task)
    }
    return list(owner).length
  }

  return {
    list: (owner) => list(owner).filter((task) => !firstTries.has(task)),
    async put(task) {
      const { ownerUserId, friendUserId } = task
      const others = list(ownerUserId).filter((other) => other.friendUserId !== friendUserId)
      firstTries.add(task)
      save(ownerUserId, [...others, task])
      const tried = ownerUserId === currentMemberId() ? attempt(task) : Promise.resolve()
      await withTimeLimit(tried, patience, () => new Error('The chat takes too long')).catch(() => {})
      firstTries.delete(task)
      return list(ownerUserId).some((other) => other.friendUserId === friendUserId)
    },
    retry: sharedInSession(retry),
  }
}
