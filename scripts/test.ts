import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { requestWebKit, requireChromium } from './browsers'
import { freePort } from './port'
import { step } from './step'

/** Every check of the project: those that need no browser side by side, then the browser tests. */
const reports = mkdtempSync(join(tmpdir(), 'tavlo-tests-'))
const unitReport = join(reports, 'unit.json')
const browserReport = join(reports, 'browser.json')

async function browsers(): Promise<boolean> {
  try {
    await requireChromium()
    await requestWebKit()
    return true
  } catch (error) {
    console.log(`✗ ${(error as Error).message}`)
    return false
  }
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

const checked = await Promise.all([
  browsers(),
  step('types', 'vue-tsc'),
  step('lint', 'eslint . --max-warnings 0'),
  step('unit tests', `vitest run --reporter=default --reporter=json --outputFile.json=${unitReport}`),
  step('build', 'vite build --mode simulated'),
])
if (checked.includes(false)) process.exit(1)

const worked = await step('browser tests', 'playwright test --reporter=line,json', {
  PORT: String(await freePort()),
  PLAYWRIGHT_JSON_OUTPUT_NAME: browserReport,
})
const { passed, failed, repeated } = counts()
if (repeated) console.log(`${repeated} passed only when repeated: see "npm run browser"`)
console.log(`${passed} passed, ${failed} failed`)
process.exit(worked ? 0 : 1)
