import type { SendingTime } from '@/services/request/lostAnswer'
import { storage, storageKeys } from '@/services/storage'
import { inTurn } from '@/services/turns'
import { deepCopy } from '@/services/values/deepCopy'
import { fieldsOf, toText, type Id } from '@/services/values/fields'
import { storedKeys } from '@/shell/storage'
import { removeSavedFiles, saveDraftFiles, withoutPickedFiles } from './draftFiles'

/** Publishing forms that the member left half filled in, with the pictures and videos picked for them. */

export type DraftType = 'dynamic' | 'activity' | 'demand' | 'goods'

/** The form is on its way, and nobody knows yet whether it has arrived. */
export interface Sending {
  /** Missing as long as its files are being uploaded. */
  record?: object
  began: SendingTime
}

interface StoredDraft {
  /** The form's own state; its files are saved ones. */
  draft: unknown
  /** Saved files that the draft refers to. */
  files: string[]
  sending?: Sending
}

/** Stored drafts as their forms gave them, which go on with the files that were picked. */
const givenTexts = new Map<string, string>()

/** Raised when a member signs out: a draft that is being saved must not stay behind. */
const generations = new Map<string, number>()

const scopeFields: Record<DraftType, string> = {
  dynamic: 'tribe_id',
  activity: 'id',
  demand: 'id',
  goods: 'goodsId',
}

/** What the form is about, such as the activity that is being edited; empty for a new record. */
export function draftScopeId(type: DraftType, draft: unknown): string {
  return toText(fieldsOf(draft)[scopeFields[type]])
}

function publishDraftPrefix(userId: Id, type: DraftType): string {
  return `${storageKeys.publishDraftPrefix}${encodeURIComponent(userId || 'guest')}:${type}:`
}

export function publishDraftKey(userId: Id, type: DraftType, scope: Id = ''): string {
  return publishDraftPrefix(userId, type) + encodeURIComponent(scope || 'new')
}

/**
 * Stores the form and copies of its picked files. Answers the form with the copies' paths. Copying a video takes a
 * while: what is deleted meanwhile must not come back once that is done.
 */
export function savePublishDraft<D>(userId: Id, type: DraftType, scope: Id, draft: D): Promise<D> {
  const prefix = publishDraftPrefix(userId, type)
  const key = publishDraftKey(userId, type, scope)
  const generation = generations.get(prefix)
  const isMemberHere = () => generations.get(prefix) === generation
  return inTurn(key, async () => {
    if (!isMemberHere()) throw new Error(memberGone)
    return storeDraft(key, draft, isMemberHere)
  })
}

const memberGone = '登录已退出，草稿未保存'

async function storeDraft<D>(key: string, draft: D, isMemberHere: () => boolean): Promise<D> {
  const former = storage.get<StoredDraft>(key)
  const given = JSON.stringify(draft)
  const isStored = former && [givenTexts.get(key), JSON.stringify(former.draft)].includes(given)
  if (isStored) {
    // The form is open again, so it isn't being sent any more. A record that may have arrived is still remembered.
    if (!former.sending?.record) storage.set<StoredDraft>(key, { ...former, sending: undefined })
    return deepCopy(former.draft as D)
  }
  const previous = former?.files ?? []
  let saved: string[] = []
  try {
    // Phones end apps that are out of sight: what was written doesn't wait for copies of pictures.
    storage.set<StoredDraft>(key, { draft: withoutPickedFiles(draft, previous), files: previous })
    const files = await saveDraftFiles(draft, previous)
    saved = files.saved
    if (!isMemberHere()) throw new Error(memberGone)
    const text = JSON.stringify(files.copy)
    const isKept = (file: string) => text.includes(JSON.stringify(file).slice(1, -1))
    storage.set<StoredDraft>(key, { draft: files.copy, files: [...saved, ...previous.filter(isKept)] })
    givenTexts.set(key, given)
    await removeSavedFiles(previous.filter((file) => !isKept(file)))
    return deepCopy(files.copy)
  } catch (error) {
    if (isMemberHere()) restoreDraft(key, former)
    await removeSavedFiles(saved)
    throw error
  }
}

function restoreDraft(key: string, former: StoredDraft | null): void {
  if (former) storage.set(key, former)
  else storage.remove(key)
}

export function loadPublishDraft<D = unknown>(userId: Id, type: DraftType, scope: Id): D | null {
  const stored = storage.get<StoredDraft>(publishDraftKey(userId, type, scope))
  return deepCopy((stored?.draft ?? null) as D | null)
}

export function deletePublishDraft(userId: Id, type: DraftType, scope: Id = ''): Promise<void> {
  const key = publishDraftKey(userId, type, scope)
  return inTurn(key, () => removeDraft(key))
}

export type NotedDraft = ReturnType<typeof notePublishDraft>

/** Notes the draft as it is stored now; a newer one that takes its place is left alone. */
export function notePublishDraft(userId: Id, type: DraftType, scope: Id) {
  const key = publishDraftKey(userId, type, scope)
  const read = () => storage.get<StoredDraft>(key)
  let noted = JSON.stringify(read())

  const change = (task: (stored: StoredDraft) => unknown) =>
    inTurn(key, async () => {
      const stored = read()
      if (!stored || JSON.stringify(stored) !== noted) return
      await task(stored)
      noted = JSON.stringify(read())
    })

  return {
    sending: read()?.sending,
    /** Never fails: without room for it, the record is sent all the same. */
    setSending: (sending?: Sending) =>
      change((stored) => storage.set<StoredDraft>(key, { ...stored, sending })).catch(() => {}),
    remove: () => change(() => removeDraft(key)),
  }
}

const draftKeys = (prefix: string) => storedKeys().filter((key) => key.startsWith(prefix))

/** The form that was last on its way; nobody saw it arrive. */
export function lastSentDraft<T extends DraftType>(userId: Id, types: readonly T[]): { type: T; draft: unknown } | undefined {
  const drafts = types.flatMap((type) =>
    draftKeys(publishDraftPrefix(userId, type)).flatMap((key) => {
      const { draft, sending } = storage.get<StoredDraft>(key)!
      return sending ? { type, draft, began: sending.began } : []
    }),
  )
  return drafts.sort((a, b) => b.began - a.began)[0]
}

/** Forgets all drafts of these types when their member signs out; fails when some could not be removed. */
export async function removeAccountDrafts(userId: Id, types: readonly DraftType[]): Promise<void> {
  const prefixes = types.map((type) => publishDraftPrefix(userId, type))
  for (const prefix of prefixes) generations.set(prefix, (generations.get(prefix) ?? 0) + 1)
  const keys = prefixes.flatMap(draftKeys)
  const outcomes = await Promise.allSettled(keys.map(removeDraft))
  const failure = outcomes.find((outcome) => outcome.status === 'rejected')
  if (failure) throw failure.reason
}

async function removeDraft(key: string): Promise<void> {
  const files = storage.get<StoredDraft>(key)?.files ?? []
  storage.remove(key)
  givenTexts.delete(key)
  await removeSavedFiles(files)
}
