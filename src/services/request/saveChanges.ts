import { inTurn } from '@/services/turns'
import { unlessArrived } from './lostAnswer'

/**
 * The server takes some records only whole, and a member changes them on two phones, or by a page that works on its
 * own. So a save puts no more on the newest record than what was changed.
 */

/**
 * The fields in which a record differs from what it was. Those that say one thing together change together. One that it
 * doesn't have is left to the server.
 */
export function changedFields<R extends object>(
  from: R,
  to: R,
  together: readonly (readonly (keyof R)[])[] = [],
): Partial<R> {
  const isChanged = (name: keyof R) => JSON.stringify(from[name]) !== JSON.stringify(to[name])
  const isWanted = (name: keyof R) => (together.find((names) => names.includes(name)) ?? [name]).some(isChanged)
  const names = (Object.keys(to) as (keyof R)[]).filter((name) => to[name] !== undefined && isWanted(name))
  return Object.fromEntries(names.map((name) => [name, to[name]])) as Partial<R>
}

interface WholeRecord<R> {
  /** Saves with the same key wait for each other. */
  key: string
  /** The newest record as the server takes it. */
  read: () => Promise<R>
  send: (record: R) => Promise<unknown>
}

/**
 * Saves what is to be changed of the newest record, and answers the record that has it; nothing when there is nothing to
 * change. After a lost answer it is read again: where the changed fields are no longer as before, it was saved, whatever
 * the server has made of them or another phone has put there since.
 */
export const saveChanges = <R extends object>(
  { key, read, send }: WholeRecord<R>,
  changesTo: (newest: R) => Partial<R> | undefined,
): Promise<R | undefined> =>
  inTurn(key, async () => {
    const newest = await read()
    const changes = changesTo(newest)
    if (!changes) return undefined
    const record = { ...newest, ...changes }
    const sent = Object.keys(changedFields(newest, record))
    const isSaved = async () => {
      const now = changedFields(newest, await read())
      return sent.length > 0 && sent.every((name) => name in now)
    }
    // What was refused here, only another phone can have changed.
    await send(record).catch((error) => unlessArrived(error, isSaved))
    return record
  })
