import { browserPosition } from './browserPosition'
import type { Permission, PermissionState } from './permissions'

interface BrowserPrompt {
  name: string
  /** Makes the browser ask. False only when the member refuses: a missing camera refuses nothing. */
  open(): Promise<boolean>
}

const prompts: Partial<Record<Permission, BrowserPrompt>> = {
  camera: { name: 'camera', open: () => openStream({ video: true }) },
  microphone: { name: 'microphone', open: () => openStream({ audio: true }) },
  location: {
    name: 'geolocation',
    open: () =>
      browserPosition({ maximumAge: Infinity, timeout: 1 }).then(
        () => true,
        ({ errMsg }) => !errMsg.includes('denied'),
      ),
  },
}

async function openStream(constraints: MediaStreamConstraints): Promise<boolean> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints)
    stream.getTracks().forEach((track) => track.stop())
    return true
  } catch (error) {
    return !(error instanceof DOMException && error.name === 'NotAllowedError')
  }
}

/**
 * What a browser does not guard is granted, and so is what it hides from pages that came without https. Fails on
 * iOS 15 and in web views, which don't tell.
 */
export async function browserState(permission: Permission): Promise<PermissionState> {
  const prompt = prompts[permission]
  if (!prompt || !window.isSecureContext) return 'granted'
  const { state } = await navigator.permissions.query({ name: prompt.name as PermissionName })
  return ({ granted: 'granted', denied: 'blocked', prompt: 'undecided' } as const)[state]
}

export async function askBrowser(permission: Permission): Promise<PermissionState> {
  if (await prompts[permission]?.open()) return 'granted'
  const state = await browserState(permission).catch(() => 'refused' as const)
  return state === 'blocked' ? 'blocked' : 'refused'
}
