import { spawn } from 'node:child_process'

/** What runs this script is a development server, whose word a build would take. */
const { NODE_ENV: _, ...environment } = process.env

/** Runs a command, tells how it went and how long it took, and shows what it printed only when it failed. */
export function step(name: string, command: string, env: NodeJS.ProcessEnv = {}): Promise<boolean> {
  const started = Date.now()
  return new Promise((resolve) => {
    const child = spawn(command, { shell: true, env: { ...environment, FORCE_COLOR: '0', ...env } })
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
