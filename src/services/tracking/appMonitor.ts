import { requestClient, type ApiResult } from '@/services/request/client'
import { getTouristId } from '@/services/share/invitation'
import { isLocalBuild } from '@/settings'
import { appInfo, deviceInfo } from '@/shell/device'
import { painted } from '@/shell/painted'
import { store } from '@/store'

/** When the next record may go. */
let turn: Promise<unknown> | undefined

/**
 * Holds all records back until the start is over, so that they don't slow down the first page. Then they are sent one
 * after the other.
 */
export function recordAfter(start: Promise<unknown>): void {
  turn = start
}

/** Records what members do. Neither call ever fails or disturbs them. */
export const appMonitor = {
  async markAction(page: string, key: string, action: string): Promise<ApiResult | null> {
    try {
      const mine = turn
      turn = mine?.then(painted)
      await mine
      return await sendTrackingAction(page, key, action)
    } catch (error) {
      reportScopedError(error, 'action')
      return null
    }
  },

  /** The context is any record that tells where it went wrong, such as `{ page, operation, userId }`. */
  reportError(error: unknown, context: object): void {
    if (isLocalBuild) console.error(context, error)
  },
}

/** Takes errors that nobody is told about; developers see them. */
export function reportScopedError(error: unknown, scope: string): void {
  if (isLocalBuild) console.error(`[${scope}]`, error)
}

function sendTrackingAction(page: string, key: string, action: string): Promise<ApiResult> {
  const record = { ...phoneFields(), page, key, action }
  const isMember = store.state.session.accessToken.trim() !== ''
  const options = { skipAuthRefresh: true }
  return isMember
    ? requestClient.post('/user/data', record, options)
    : requestClient.post('/tourist/data', { ...record, tourist_id: getTouristId() }, options)
}

function phoneFields() {
  const { system, osName, platform, deviceBrand, deviceModel } = deviceInfo()
  return {
    version: appInfo().appVersion,
    client_type: 'app',
    client_system: system || osName || platform,
    phone_brand: deviceBrand || '--',
    phone_model: deviceModel,
  }
}
