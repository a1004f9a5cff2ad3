import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { step } from './step'

/** The browser that the tests drive: the setting CHROMIUM, else one on PATH. */
export function findChromium(): string | undefined {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
  return process.env.CHROMIUM || names.map(findProgram).find(Boolean)
}

/** The engine of iPhones, as Linux has it. It wants a screen, which Xvfb pretends. */
export function hasWebKit(): boolean {
  return ['WebKitWebDriver', 'Xvfb'].every(findProgram)
}

function findProgram(name: string): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.map((folder) => join(folder, name)).find(existsSync)
}

export async function requireChromium(): Promise<string> {
  if (!findChromium()) await install('Chromium', 'chromium fonts-noto-cjk')
  const found = findChromium()
  if (found) return found
  throw new Error('The browser tests need Chromium: install it, or set CHROMIUM to the path of your copy.')
}

/** The tests in WebKit are left out where it is missing. */
export async function requestWebKit(): Promise<void> {
  if (!hasWebKit()) await install('WebKit', 'webkit2gtk-driver xvfb')
  if (!hasWebKit()) console.log('– tests in WebKit: left out, as only Debian has it, and only root can install it')
}

/** Elsewhere than on Debian, or without the right to, a missing browser stays missing. */
async function install(name: string, packages: string): Promise<void> {
  if (process.getuid?.() !== 0 || !existsSync('/etc/debian_version')) return
  // A new machine may still be using the package tool to set itself up.
  const update = "timeout 300 sh -c 'while apt-get -qq update 2>&1 | grep -q \"Could not get lock\"; do sleep 5; done'"
  const get = `apt-get -qq -o DPkg::Lock::Timeout=300 install -y --no-install-recommends ${packages}`
  await step(`${name} installed`, `${update}; ${get}`, { DEBIAN_FRONTEND: 'noninteractive', LC_ALL: 'C' })
}
