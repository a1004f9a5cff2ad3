import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

// Dependencies point one way: app → pages → components → composables → services and store → chat → shell.
const layers = ['app', 'pages', 'components', 'composables', 'services', 'chat', 'shell']
const folders = {
  app: ['@/app/*'],
  pages: ['@/pages*/*'],
  components: ['@/components/*'],
  composables: ['@/composables/*'],
  services: ['@/services/*', '@/store/*', '@/store'],
  chat: ['@/chat'],
}

function layer(files, own, outside = '../**') {
  const above = layers.slice(0, layers.indexOf(own)).flatMap((name) => folders[name] ?? [])
  const group = [...above, '**/backend/**']
  return {
    files,
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            { group, message: `${own} must not depend on what is built on it.` },
            { group: [outside], message: 'Write "@/…" for what lies in another folder.' },
            { group: ['@/chat/*'], message: 'Import the chat from "@/chat".' },
            ...(own === 'shell'
              ? []
              : [
                  {
                    group: ['vant', 'vant/*', 'leaflet', 'dompurify', 'echarts', 'echarts/*'],
                    message: 'Widget libraries stand behind the shell.',
                  },
                ]),
          ],
        },
      ],
    },
  }
}

const browserGlobals = [
  'window',
  'document',
  'navigator',
  'location',
  'history',
  'localStorage',
  'sessionStorage',
  'indexedDB',
  'XMLHttpRequest',
  'fetch',
  'Image',
  'getComputedStyle',
].map((name) => ({ name, message: 'Only the shell touches the browser.' }))

/**
 * What phones with iOS 15 or Chromium 100 lack and src/shell/oldPhones.ts does not supply. Syntax is the build's to
 * see to, and TypeScript knows no functions of the language that are newer than those here.
 */
const lookbehind = String.raw`/\(\?<[=!]/`
const tooNew = [
  'findLastIndex|toSpliced|with|structuredClone|requestIdleCallback|BroadcastChannel|OffscreenCanvas',
  'CompressionStream|DecompressionStream|borderBoxSize|contentBoxSize|adoptedStyleSheets|wakeLock|randomUUID',
  'requestSubmit|requestVideoFrameCallback|showPicker|showPopover|checkVisibility|throwIfAborted',
].join('|')

const forOldPhones = [
  {
    selector: `:matches(Literal[regex.pattern=${lookbehind}], Literal[value=${lookbehind}], TemplateElement[value.raw=${lookbehind}])`,
    message: 'iOS 15 reads no file that holds a lookbehind.',
  },
  {
    selector: `:matches(MemberExpression > .property, CallExpression > .callee, NewExpression > .callee)[name=/^(${tooNew})$/]`,
    message: 'Older phones lack this: supply it in src/shell/oldPhones.ts, or do without.',
  },
]

export default ts.config(
  { ignores: ['dist*', 'node_modules', 'test-results', 'playwright-report', 'public'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-self-closing': ['warn', { html: { void: 'always' } }],
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'vue/define-macros-order': 'warn',
      'no-undef': 'off',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_' },
      ],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/shell/**', 'src/**/*.test.ts'],
    rules: { 'no-restricted-globals': ['error', ...browserGlobals] },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/**/*.test.ts'],
    rules: { 'no-restricted-syntax': ['error', ...forOldPhones] },
  },
  layer(['src/shell/*'], 'shell'),
  layer(['src/shell/*/**'], 'shell', '../../**'),
  layer(['src/chat/**'], 'chat'),
  layer(['src/services/**', 'src/store/**'], 'services'),
  layer(['src/composables/**'], 'composables'),
  layer(['src/components/**'], 'components'),
  layer(['src/pages*/**'], 'pages'),
  layer(['src/app/**', 'src/main.ts'], 'app'),
)
