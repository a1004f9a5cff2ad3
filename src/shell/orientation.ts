type LockableOrientation = ScreenOrientation & {
  lock?(orientation: 'portrait-primary'): Promise<void>
}

/** Browsers let only installed apps keep the screen from turning; elsewhere nothing happens. */
export async function lockPortrait(): Promise<void> {
  const isInstalled = window.matchMedia('(display-mode: fullscreen), (display-mode: standalone)')
  if (!isInstalled.matches) return
  await (screen.orientation as LockableOrientation | undefined)?.lock?.('portrait-primary')
}
