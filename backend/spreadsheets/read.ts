import { Worker } from 'node:worker_threads'
import { parse } from 'csv-parse/sync'
import { Refusal } from '../refusal'

const megabyte = 1024 * 1024
const mostBytes = 100 * megabyte
const mostRows = 10_000
const longestReading = 15_000

const unreadable = '无法读取文件内容，请使用导入模版填写后重试'

/** The cells of a spreadsheet's rows as texts. Members name any file as they like: its first bytes tell what it is. */
export async function readSpreadsheet(file: Uint8Array): Promise<string[][]> {
  const start = Buffer.from(file.subarray(0, 4)).toString('hex')
  if (start === 'd0cf11e0') throw new Refusal('暂不支持旧版xls或加密的文件，请另存为未加密的xlsx文件后重试')
  const rows = start === '504b0304' ? await readXlsx(file) : readCsv(file)
  if (rows.length > mostRows) throw new Refusal(`表格不能超过${mostRows}行，请分多次导入`)
  return rows.map((row) => row.map((cell) => cell.trim()))
}

/**
 * A small file can unpack to one that fills the memory, or name a row that is millions below the last. A thread of
 * its own runs into its limits without taking the server along.
 */
function readXlsx(file: Uint8Array): Promise<string[][]> {
  const path = new URL('./xlsxWorker.js', import.meta.url)
  const worker = new Worker(path, {
    workerData: { file, mostBytes, mostRows: mostRows + 1 },
    resourceLimits: { maxOldGenerationSizeMb: 128 },
  })
  return new Promise<string[][]>((resolve, reject) => {
    const refuse = () => reject(new Refusal(unreadable))
    const timer = setTimeout(refuse, longestReading)
    worker.on('message', resolve).on('error', refuse).on('exit', () => clearTimeout(timer))
  }).finally(() => void worker.terminate())
}

function readCsv(file: Uint8Array): string[][] {
  const text = decode(file)
  if (text === undefined || text.includes('\0')) throw new Refusal(unreadable)
  try {
    return parse(text, { to: mostRows + 1, relax_column_count: true, relax_quotes: true })
  } catch {
    throw new Refusal(unreadable)
  }
}

/** Chinese versions of Excel write the encoding of their system, which has no mark of its own. */
function decode(file: Uint8Array): string | undefined {
  for (const encoding of ['utf-8', 'gb18030']) {
    try {
      return new TextDecoder(encoding, { fatal: true }).decode(file)
    } catch {
      // The next one may fit.
    }
  }
  return undefined
}
