import { appConfigApi } from './api'

/** The server's maintenance notice as HTML, empty when there is none. The record before it is its title. */
export async function readMaintenanceNotice(): Promise<string> {
  const { data } = await appConfigApi.maintenance()
  return data?.[1]?.value ?? ''
}
