import { readonly, shallowRef } from 'vue'

export interface ToastOptions {
  text: string
  icon?: 'none' | 'success' | 'loading'
  /** Milliseconds; as long as the text takes to read when left out. */
  duration?: number
  /** Keeps touches from the page meanwhile. */
  mask?: boolean
}

export interface LoadingOptions {
  title?: string
  /** Keeps touches from the page; on unless stated. */
  mask?: boolean
}

const toast = shallowRef<ToastOptions>()
const loading = shallowRef<LoadingOptions>()
/** How many things that the member has opened are still on their way. */
const awaited = shallowRef(0)
let timer: ReturnType<typeof setTimeout> | undefined

/** What `ToastHost` draws: a toast lies over the indicator of a task that goes on below it. */
export const toastState = { toast: readonly(toast), loading: readonly(loading), awaited: readonly(awaited) }

/** Shows a short message in place of the one before it. */
export function showToast(options: ToastOptions): void {
  clearTimeout(timer)
  toast.value = options
  timer = setTimeout(() => (toast.value = undefined), options.duration ?? readingTime(options.text))
}

/** Shows an indicator until `hideLoading`; called again, it changes the title. */
export function showLoading(options: LoadingOptions = {}): void {
  loading.value = options
}

export function hideLoading(): void {
  loading.value = undefined
}

/** Shows, where it takes more than a moment, that what was opened is on its way. Touches reach the page meanwhile. */
export async function showAwaited<T>(coming: Promise<T>): Promise<T> {
  awaited.value++
  try {
    return await coming
  } finally {
    awaited.value--
  }
}

function readingTime(text: string): number {
  return Math.min(4000, Math.max(1500, 900 + text.length * 90))
}
