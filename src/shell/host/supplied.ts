/**
 * What a native container around the app can do for it: it sets `window.hostServices` before the app's
 * script runs. Each service is declared beside its definition.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface HostServices {}

declare global {
  interface Window {
    hostServices?: Partial<HostServices>
  }
}

export function suppliedService<N extends keyof HostServices>(name: N): HostServices[N] | undefined {
  return window.hostServices?.[name]
}
