import { watch } from 'vue'
import { phone } from './phone'

export interface NetworkState {
  isConnected: boolean
  networkType: string
}

interface Connection extends EventTarget {
  type?: string
  effectiveType?: string
  saveData?: boolean
}

const connection = (): Connection | undefined =>
  (navigator as Navigator & { connection?: Connection }).connection

function current(): NetworkState {
  const networkType =
    phone.network ??
    (navigator.onLine ? (connection()?.type ?? connection()?.effectiveType ?? 'unknown') : 'none')
  return { isConnected: networkType !== 'none', networkType }
}

export const isOnline = (): boolean => current().isConnected

/** The member has asked the phone to load no more than it must. */
export const savesData = (): boolean => connection()?.saveData === true

export async function readNetworkState(): Promise<NetworkState> {
  return current()
}

export function onNetworkChange(listener: (state: NetworkState) => void): void {
  const announce = () => listener(current())
  window.addEventListener('online', announce)
  window.addEventListener('offline', announce)
  connection()?.addEventListener('change', announce)
  watch(() => phone.network, announce)
}
