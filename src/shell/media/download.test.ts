// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { readFile } from '../files'
import { downloadFile } from './download'

let contents: ReadableStreamDefaultController<Uint8Array>

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async (_: string, { signal }: { signal: AbortSignal }) => {
    const body = new ReadableStream<Uint8Array>({ start: (controller) => void (contents = controller) })
    signal.addEventListener('abort', () => contents.error(signal.reason))
    return new Response(body, { headers: { 'Content-Type': 'text/csv' } })
  })
})
afterEach(() => void vi.useRealTimers())

it('waits for a large file as long as something comes', async () => {
  const path = downloadFile('https://files.example/a.csv?b=1')
  for (const part of ['a', 'b', 'c']) {
    await vi.advanceTimersByTimeAsync(50_000)
    contents.enqueue(new TextEncoder().encode(part))
  }
  await vi.advanceTimersByTimeAsync(0)
  contents.close()
  const file = await readFile(await path)
  expect([file.name, file.type, await file.text()]).toEqual(['a.csv', 'text/csv', 'abc'])
})

it('gives up on a server that has fallen silent', async () => {
  const outcome = downloadFile('https://files.example/a.csv').catch(String)
  await vi.advanceTimersByTimeAsync(0)
  contents.enqueue(new Uint8Array(1))
  await vi.advanceTimersByTimeAsync(61_000)
  expect(await outcome).toContain('下载失败，请检查网络后重试')
})
