/**
 * A parameter of the address that the app was opened with. It is taken out, so that a reload starts without. While the
 * app is developed it stays: each change of the local server forgets who had signed in.
 */
export function takeLaunchParameter(name: string): string | null {
  const address = new URL(window.location.href)
  const value = address.searchParams.get(name)
  if (value === null || import.meta.env.DEV) return value
  address.searchParams.delete(name)
  window.history.replaceState(window.history.state, '', address)
  return value
}

/** Opens the app anew, at the page that it shows. */
export function reloadApp(): void {
  window.location.reload()
}
