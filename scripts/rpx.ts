import type { Plugin } from 'postcss'
import { rpxToCss } from '../src/shell/rpx.ts'

/** Lets style sheets use design units. */
export function rpx(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Declaration(declaration) {
      if (declaration.value.includes('rpx')) declaration.value = rpxToCss(declaration.value)
    },
    AtRule(rule) {
      if (rule.params.includes('rpx')) throw rule.error('Media queries know no rpx.')
    },
  }
}
