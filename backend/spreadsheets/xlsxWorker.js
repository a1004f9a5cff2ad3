// Plain JavaScript, as Node loads a worker's file itself.
import { parentPort, workerData } from 'node:worker_threads'
import { unzipSync } from 'fflate'
import { readSheet } from 'read-excel-file/universal'

const { file, mostBytes, mostRows } = workerData

/** The library unpacks no more of a file than its entry in the archive tells. */
function unpackedSize() {
  let size = 0
  const filter = ({ originalSize }) => {
    size += originalSize
    return false
  }
  unzipSync(file, { filter })
  return size
}

const textOf = (value) => (value instanceof Date ? value.toISOString().slice(0, 10) : String(value ?? ''))

if (unpackedSize() > mostBytes) throw new RangeError('The file is too large when it is unpacked')
const rows = await readSheet(file)
parentPort.postMessage(rows.slice(0, mostRows).map((row) => row.map(textOf)))
