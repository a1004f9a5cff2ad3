import { renewApp } from './release'

type Importer = (path: string) => Promise<unknown>

/** Style sheets on their way. */
const arrivals = new WeakMap<Element, Promise<void>>()

/**
 * The built app passes each `import()` through here, with the other files that the named one needs. All load side
 * by side, yet none as a preload: WebKit remembers one that failed, and the file could never be opened again.
 */
export async function loadFiles<T>(load: () => Promise<T>, others: string[], importScript: Importer): Promise<T> {
  const loadOther = (name: string) => {
    const path = import.meta.env.BASE_URL + name
    return name.endsWith('.css') ? loadStyle(path) : importScript(path)
  }
  try {
    const [file] = await Promise.all([load(), ...others.map(loadOther)])
    return file
  } catch (error) {
    await renewApp()
    throw error
  }
}

function loadStyle(path: string): Promise<void> | undefined {
  const link = document.querySelector(`link[href="${path}"]`) ?? addStyle(path)
  return arrivals.get(link)
}

function addStyle(path: string): Element {
  const link = document.createElement('link')
  const arrival = new Promise<void>((resolve, reject) => {
    link.onload = () => resolve()
    link.onerror = () => {
      link.remove()
      reject(new Error(`${path} could not be loaded`))
    }
  })
  arrivals.set(link, arrival)
  Object.assign(link, { rel: 'stylesheet', href: path })
  document.head.append(link)
  return link
}
