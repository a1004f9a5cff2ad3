import { storage, storageKeys } from './storage'

/** Authorizations of sessions that have ended on this phone while the server hasn't heard of it. */
const untold = () => storage.get<string[]>(storageKeys.signOuts, [])

export const signOuts = {
  untold,
  add(authorization: string): void {
    try {
      storage.set(storageKeys.signOuts, [...untold(), authorization])
    } catch {
      // Without room for it, the server is told now or never.
    }
  },
  remove(authorization: string): void {
    const all = untold()
    const others = all.filter((one) => one !== authorization)
    if (others.length < all.length) storage.set(storageKeys.signOuts, others)
  },
}
