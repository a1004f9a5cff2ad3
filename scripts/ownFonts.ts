import { list, type Plugin } from 'postcss'

const elsewhere = /^url\(\s*["']?(https?:)?\/\//

/** Leaves out fonts from strangers' servers, which widget libraries name in case their own can't be read. */
export function ownFonts(): Plugin {
  return {
    postcssPlugin: 'own-fonts',
    AtRule: {
      'font-face'(rule) {
        rule.walkDecls('src', (source) => {
          source.value = list
            .comma(source.value)
            .filter((font) => !elsewhere.test(font))
            .join(', ')
        })
      },
    },
  }
}
