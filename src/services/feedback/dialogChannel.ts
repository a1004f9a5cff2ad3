import { nextTick, reactive } from 'vue'
import { takeBackPresses } from '@/shell/pages/backPress'
import { onHide, onLoad, onShow, onUnload, usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'

export interface DialogOptions {
  title: string
  content: string
}

/** What a page's dialog shows: the fields of the open request, whatever its options carry. */
export type DialogState<O extends DialogOptions = DialogOptions> = DialogOptions &
  Partial<O> & { visible: boolean }

export interface ChannelOptions<O extends DialogOptions> {
  /** Asks in another way when no page can show the dialog. */
  fallback?: (options: O) => Promise<boolean>
  /** A request waits for a free page instead of being refused. */
  queueWhenUnavailable?: boolean
  /** A request that is open while its page is covered is shown again, not refused. */
  retainOnHide?: boolean
  /** The page on top may show the dialog before it has told that it is shown. */
  allowInactiveHost?: boolean
}

export interface DialogChannel<O extends DialogOptions> {
  /** Makes the calling page one that shows the channel's dialogs, in a component of its own. */
  useDialog(): { dialog: DialogState<O>; closeDialog: (confirmed?: boolean) => boolean }
  /** Resolves true when the member confirms. */
  showDialog(options: O): Promise<boolean>
}

interface DialogRequest<O> {
  options: O
  resolve: (confirmed: boolean) => void
  promise: Promise<boolean>
}

interface DialogHost<O extends DialogOptions> {
  state: DialogState<O>
  pending?: DialogRequest<O>
}

/** Yes-or-no dialogs of one kind, drawn by whichever page is shown. */
export function createDialogChannel<O extends DialogOptions = DialogOptions>({
  fallback,
  queueWhenUnavailable = false,
  retainOnHide = false,
  allowInactiveHost = false,
}: ChannelOptions<O> = {}): DialogChannel<O> {
  const waiting: DialogRequest<O>[] = []
  const hosts = new Map<string, DialogHost<O>>()
  let active: DialogHost<O> | undefined

  function findHost(): DialogHost<O> | undefined {
    const route = topPage()?.route
    const host = route ? hosts.get(route) : active
    return allowInactiveHost || host === active ? host : undefined
  }

  function open(host: DialogHost<O>, request: DialogRequest<O>): void {
    host.pending = request
    fill(host.state, { ...request.options, visible: true })
  }

  function takeDown(host: DialogHost<O>): DialogRequest<O> | undefined {
    const request = host.pending
    host.pending = undefined
    host.state.visible = false
    return request
  }

  function showNext(): void {
    const host = findHost()
    if (host && !host.pending && waiting.length) open(host, waiting.shift()!)
  }

  function showDialog(options: O): Promise<boolean> {
    const host = findHost()
    if (host?.pending && !queueWhenUnavailable) return host.pending.promise
    if (!host && fallback) return fallback(options)
    const request = createRequest(options)
    if (host && !host.pending) open(host, request)
    else if (queueWhenUnavailable) waiting.push(request)
    else request.resolve(false)
    return request.promise
  }

  function useDialog() {
    const page = usePage()
    const { route } = page
    const state = reactive({ title: '', content: '', visible: false }) as DialogState<O>
    const host: DialogHost<O> = { state }

    function closeDialog(confirmed = false): boolean {
      const request = takeDown(host)
      if (!request) return false
      request.resolve(confirmed)
      void nextTick(showNext)
      return true
    }

    function show(): void {
      hosts.set(route, host)
      active = host
      showNext()
    }

    function hide(): void {
      if (active === host) active = undefined
      if (!retainOnHide) closeDialog()
      else if (host.pending) waiting.unshift(takeDown(host)!)
    }

    onLoad(show)
    onShow(show)
    onHide(hide)
    onUnload(() => {
      hide()
      if (hosts.get(route) === host) hosts.delete(route)
    })
    takeBackPresses(
      () => page,
      () => state.visible,
      () => closeDialog(),
    )

    return { dialog: state, closeDialog }
  }

  return { useDialog, showDialog }
}

function createRequest<O>(options: O): DialogRequest<O> {
  let resolve!: DialogRequest<O>['resolve']
  const promise = new Promise<boolean>((settle) => (resolve = settle))
  return { options, promise, resolve }
}

/** Nothing of the dialog before stays. */
function fill(state: object, fields: object): void {
  for (const key of Object.keys(state)) if (!(key in fields)) Reflect.deleteProperty(state, key)
  Object.assign(state, fields)
}
