import { defineAsyncComponent, type Component } from 'vue'
import { showAwaited, showToast } from '../toast'

/**
 * What lies over all pages and loads when it is first opened. Where it can't, the member hears of it, and `close`
 * forgets what was to be shown, so that the next tap tries again.
 */
export function lateView<C extends Component>(loader: () => Promise<{ default: C }>, close: () => void): C {
  return defineAsyncComponent({
    loader: () => showAwaited(loader()),
    onError(error, _, fail) {
      const { errMsg, message } = error as Error & { errMsg?: string }
      showToast({ text: errMsg ? message : '打开失败，请检查网络后重试' })
      close()
      fail()
    },
  })
}
