import type { Plugin } from 'vite'

/** Has the splash screen shown before the app's style is there: what stands below a style sheet waits for it. */
export function splashFirst(): Plugin {
  return {
    name: 'splash-first',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: (html) => html.replace(/( *<link rel="stylesheet".*\n)([^]*\n)(?= *<\/body>)/, '$2$1'),
    },
  }
}
