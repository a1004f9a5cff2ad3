import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { requireChromium } from './chromium'
import { freePort } from './port'

/** Every check of the project: those that need no built app side by side, then the build, then the browser. */
const reports = mkdtempSync(join(tmpdir(), 'tavlo-tests-'))
const unitReport = join(reports, 'unit.json')
const browserReport = join(reports, 'browser.json')

function run(name: string, command: string, env: NodeJS.ProcessEnv = {}): Promise<boolean> {
  const started = Date.now()
  return new Promise((resolve) => {
    const child = spawn(`npx --no-install ${command}`, {
      shell: true,
      env: { ...process.env, FORCE_COLOR: '0', ...env },
    })
    let output = ''
    child.stdout.on('data', (chunk) => (output += chunk))
    child.stderr.on('data', (chunk) => (output += chunk))
    child.on('close', (code) => {
      const seconds = ((Date.now() - started) / 1000).toFixed(1)
      console.log(`${code === 0 ? '✓' : '✗'} ${name} (${seconds} s)`)
      if (code !== 0) console.log(output)
      resolve(code === 0)
    })
  })
}

function counts(): { passed: number; failed: number; repeated: number } {
  const unit = JSON.parse(readFileSync(unitReport, 'utf8'))
  const { stats } = JSON.parse(readFileSync(browserReport, 'utf8'))
  return {
    passed: unit.numPassedTests + stats.expected + stats.flaky,
    failed: unit.numFailedTests + stats.unexpected,
    repeated: stats.flaky,
  }
}

const CHROMIUM = requireChromium()
const checked = await Promise.all([
  run('types', 'vue-tsc'),
  run('lint', 'eslint . --max-warnings 0'),
  run('unit tests', `vitest run --reporter=default --reporter=json --outputFile.json=${unitReport}`),
  run('build', 'vite build --mode simulated'),
])
if (checked.includes(false)) process.exit(1)

const worked = await run('browser tests', 'playwright test --reporter=line,json', {
  CHROMIUM,
  PORT: String(await freePort()),
  PLAYWRIGHT_JSON_OUTPUT_NAME: browserReport,
})
const { passed, failed, repeated } = counts()
if (repeated) console.log(`${repeated} passed only when repeated: see "npm run browser"`)
console.log(`${passed} passed, ${failed} failed`)
process.exit(worked ? 0 : 1)
