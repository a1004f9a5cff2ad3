import { migrateStorageV1 } from '@/services/migration'
import { storageKeys } from '@/services/storage'
import { createStore, type Store } from './createStore'
import { app } from './modules/app'
import { cacheComment } from './modules/cacheComment'
import { certification } from './modules/certification'
import { indexRedDot } from './modules/indexRedDot'
import { permission } from './modules/permission'
import { popup } from './modules/popup'
import { publish } from './modules/publish'
import { register } from './modules/register'
import { session } from './modules/session'
import { user } from './modules/user'
import { persistedStatePlugin } from './persistedState'

const modules = {
  app,
  session,
  user,
  certification,
  permission,
  publish,
  register,
  popup,
  indexRedDot,
  cacheComment,
}

export type AppStore = Store<typeof modules>

migrateStorageV1()

/** What many pages share, for as long as the app lives. Only the session outlives it. */
export const store: AppStore = createStore(modules, [
  persistedStatePlugin(storageKeys.persistedStore, ['session']),
])
