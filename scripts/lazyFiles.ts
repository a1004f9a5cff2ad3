import type { Plugin } from 'vite'

/** The module in which the build wraps each `import()`; its own preloads what the named file needs. */
const wrapper = '\0vite/preload-helper.js'

const ownWrapper = `
import { loadFiles } from '@/shell/lazyFiles'
const importScript = (path) => import(/* @vite-ignore */ path)
export const __vitePreload = (load, others = []) => loadFiles(load, others, importScript)
`

/** Has the app load its files by itself; src/shell/lazyFiles.ts tells why. */
export function lazyFiles(): Plugin {
  return {
    name: 'lazy-files',
    enforce: 'pre',
    load: (id) => (id === wrapper ? ownWrapper : undefined),
  }
}
