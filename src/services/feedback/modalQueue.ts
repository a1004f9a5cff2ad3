import { computed, nextTick, reactive, shallowReactive } from 'vue'
import { topPage, whenPagesSettled } from '@/shell/pages/stack'

/** What a dialog shows. */
export interface ModalLook {
  title: string
  content: string
  contentAlign: 'center' | 'left'
  dialogType: 'failed' | 'update' | 'success'
  /** Version line of an update dialog. */
  versions: string
  showCancel: boolean
  /** A tap beside the dialog declines. */
  maskCloses: boolean
  confirmText: string
  cancelText: string
  /** Background of the confirm button. */
  confirmColor: string
  /** Text colour of the cancel button. */
  cancelColor: string
  /** Asks for a line of text under the content. */
  editable: boolean
  inputValue: string
  placeholderText: string
}

export interface ModalResult {
  confirm: boolean
  cancel: boolean
  /** The typed text when a button closed the dialog. */
  content: string
  errMsg: 'showModal:ok' | 'showModal:fail cancel' | 'showModal:fail duplicate'
}

type ModalCallback = (result: ModalResult) => unknown

export interface ModalOptions extends Partial<ModalLook> {
  /** Belongs to no page: the next page shows it again when the one that shows it is covered. */
  global?: boolean
  /** Belongs to no page and skips the one that is just being left. */
  afterLeave?: boolean
  /** A button closed the dialog. */
  success?: ModalCallback
  fail?: ModalCallback
  complete?: ModalCallback
}

export type ModalState = ModalLook & { id: number; visible: boolean }

interface ModalRequest {
  id: number
  options: ModalOptions
  /** The page that asked; empty when any page may show the dialog. */
  route: string
  resolve: (result: ModalResult) => void
  /** The page that asked may still be on top, on its way out. */
  isHeld: boolean
}

const defaultLook: ModalLook = {
  title: '',
  content: '',
  contentAlign: 'center',
  dialogType: 'failed',
  versions: '',
  showCancel: true,
  maskCloses: false,
  confirmText: '确定',
  cancelText: '取消',
  confirmColor: '',
  cancelColor: '',
  editable: false,
  inputValue: '',
  placeholderText: '',
}

const identity = [
  'dialogType',
  'contentAlign',
  'title',
  'content',
  'editable',
  'showCancel',
  'confirmText',
  'cancelText',
] satisfies (keyof ModalLook)[]

/** Dialogs wait here until the page that asked for them can show them, one at a time. */
export function createModalQueue(
  currentRoute: () => string,
  whenSettled: () => Promise<unknown>,
) {
  let lastId = 0
  const waiting = shallowReactive<ModalRequest[]>([])
  const hosts = shallowReactive(new Map<string, ModalHost>())
  const isBusy = computed(
    () => waiting.length > 0 || [...hosts.values()].some((host) => host.pending),
  )

  function ask(options: ModalOptions): Promise<ModalResult> {
    const route = options.global || options.afterLeave ? '' : currentRoute()
    if (isKnown(route, options)) return report(options, unanswered('duplicate'))
    const isHeld = options.afterLeave === true
    const answer = new Promise<ModalResult>((resolve) => {
      const request = { id: ++lastId, options: { ...options }, route, resolve, isHeld }
      waiting.push(request)
      if (isHeld) void whenSettled().then(() => release(request))
    })
    showNext()
    return answer.then((result) => report(options, result))
  }

  function release(request: ModalRequest): void {
    request.isHeld = false
    showNext()
  }

  function isKnown(route: string, options: ModalOptions): boolean {
    const shown = [...hosts.values()].flatMap((host) => host.pending ?? [])
    return [...waiting, ...shown].some(
      (request) =>
        request.route === route && identity.every((key) => request.options[key] === options[key]),
    )
  }

  function showNext(): void {
    const route = currentRoute()
    const host = hosts.get(route)
    if (!host?.active || host.pending) return
    const next = waiting.findIndex(
      (request) => !request.isHeld && (!request.route || request.route === route),
    )
    if (next < 0) return
    const request = waiting.splice(next, 1)[0]!
    host.pending = request
    Object.assign(host.state, defaultLook, request.options, { id: request.id, visible: true })
  }

  /** The place on a page where its dialogs are drawn. */
  function createHost(route: string) {
    const host: ModalHost = shallowReactive({
      state: reactive({ ...defaultLook, id: 0, visible: false }),
      pending: undefined,
      active: false,
    })
    let isGone = false

    function takeDown(): ModalRequest | undefined {
      const request = host.pending
      host.pending = undefined
      host.state.visible = false
      return request
    }

    function settle(result: ModalResult): boolean {
      const request = takeDown()
      if (!request) return false
      request.resolve(result)
      void nextTick(showNext)
      return true
    }

    function dismiss(): boolean {
      return settle(unanswered('cancel'))
    }

    /** Whoever was asked is gone. What belongs to no page is for everybody; what was typed waits for its writer. */
    function forgetMember(): void {
      const { global, editable } = host.pending?.options ?? {}
      if (!global && !editable) dismiss()
    }

    function show(): void {
      hosts.set(route, host)
      host.active = true
      showNext()
    }

    function hide(): void {
      host.active = false
      if (host.pending?.options.global) waiting.unshift(takeDown()!)
      else dismiss()
    }

    /** A page that is gone leaves no dialog waiting. */
    function unload(): void {
      if (isGone) return
      isGone = true
      hide()
      if (hosts.get(route) === host) hosts.delete(route)
      for (const request of waiting.filter((other) => other.route === route).reverse()) {
        waiting.splice(waiting.indexOf(request), 1)
        request.resolve(unanswered('cancel'))
      }
      void nextTick(showNext)
    }

    function close(confirm: boolean, content = ''): void {
      settle({ confirm, cancel: !confirm, content, errMsg: 'showModal:ok' })
    }

    return { state: host.state, show, hide, unload, dismiss, forgetMember, close }
  }

  return {
    /** A dialog waits or is shown. */
    get busy() {
      return isBusy.value
    },
    ask,
    createHost,
  }
}

interface ModalHost {
  readonly state: ModalState
  pending: ModalRequest | undefined
  active: boolean
}

function unanswered(reason: 'cancel' | 'duplicate'): ModalResult {
  return { confirm: false, cancel: true, content: '', errMsg: `showModal:fail ${reason}` }
}

async function report(options: ModalOptions, result: ModalResult): Promise<ModalResult> {
  const answered = result.errMsg === 'showModal:ok'
  try {
    await (answered ? options.success : options.fail)?.(result)
  } finally {
    await options.complete?.(result)
  }
  return result
}

export const modalQueue = createModalQueue(() => topPage()?.route ?? '', whenPagesSettled)
