/*
 * Paints a fixed code as one dark path on a white square, ready to embed as a string that is built
 * once at load.
 */
import { path, rect } from '../svg'

/**
 * Each piece of the path is a horizontal run of dark modules, one unit high: M2 2h7v1h-7z fills
 * columns 2 to 8 of row 2. Runs stay within 2 to 30 in both directions, which leaves a light
 * margin of two units on every side of the 33 unit square; scanners need such a margin to find the
 * code. The literals break in the middle of commands and numbers, so they must be joined without a
 * separator, and a leading space belongs to the data: without it, M8 and 4h1 would merge into
 * M84h1. Don't reformat or edit single runs by hand.
 */
const modules =
  'M2 2h7v1h-7zM10 2h1v1h-1zM13 2h2v1h-2zM17 2h4v1h-4zM24 2h7v1h-7zM2 3h1v1h-1zM8 3h1v1h-1zM11 3h2v' +
  '1h-2zM14 3h3v1h-3zM18 3h3v1h-3zM22 3h1v1h-1zM24 3h1v1h-1zM30 3h1v1h-1zM2 4h1v1h-1zM4 4h3v1h-3zM8' +
  ' 4h1v1h-1zM10 4h1v1h-1zM12 4h1v1h-1zM16 4h5v1h-5zM24 4h1v1h-1zM26 4h3v1h-3zM30 4h1v1h-1zM2 5h1v1' +
  'h-1zM4 5h3v1h-3zM8 5h1v1h-1zM11 5h1v1h-1zM16 5h1v1h-1zM19 5h3v1h-3zM24 5h1v1h-1zM26 5h3v1h-3zM30' +
  ' 5h1v1h-1zM2 6h1v1h-1zM4 6h3v1h-3zM8 6h1v1h-1zM12 6h1v1h-1zM15 6h3v1h-3zM20 6h1v1h-1zM22 6h1v1h-' +
  '1zM24 6h1v1h-1zM26 6h3v1h-3zM30 6h1v1h-1zM2 7h1v1h-1zM8 7h1v1h-1zM10 7h3v1h-3zM17 7h1v1h-1zM19 7' +
  'h2v1h-2zM22 7h1v1h-1zM24 7h1v1h-1zM30 7h1v1h-1zM2 8h7v1h-7zM10 8h1v1h-1zM12 8h1v1h-1zM14 8h1v1h-' +
  '1zM16 8h1v1h-1zM18 8h1v1h-1zM20 8h1v1h-1zM22 8h1v1h-1zM24 8h7v1h-7zM12 9h2v1h-2zM16 9h3v1h-3zM20' +
  ' 9h1v1h-1zM22 9h1v1h-1zM2 10h1v1h-1zM4 10h1v1h-1zM8 10h2v1h-2zM12 10h1v1h-1zM15 10h2v1h-2zM21 10' +
  'h2v1h-2zM25 10h1v1h-1zM28 10h1v1h-1zM30 10h1v1h-1zM4 11h2v1h-2zM10 11h1v1h-1zM14 11h3v1h-3zM19 1' +
  '1h1v1h-1zM21 11h2v1h-2zM24 11h2v1h-2zM29 11h2v1h-2zM3 12h7v1h-7zM13 12h1v1h-1zM17 12h1v1h-1zM19 ' +
  '12h1v1h-1zM21 12h2v1h-2zM25 12h4v1h-4zM30 12h1v1h-1zM2 13h1v1h-1zM5 13h1v1h-1zM9 13h1v1h-1zM12 1' +
  '3h1v1h-1zM14 13h2v1h-2zM22 13h6v1h-6zM3 14h1v1h-1zM5 14h1v1h-1zM7 14h4v1h-4zM13 14h1v1h-1zM15 14' +
  'h1v1h-1zM17 14h2v1h-2zM22 14h4v1h-4zM30 14h1v1h-1zM4 15h2v1h-2zM9 15h1v1h-1zM11 15h1v1h-1zM18 15' +
  'h2v1h-2zM21 15h2v1h-2zM24 15h2v1h-2zM29 15h2v1h-2zM3 16h2v1h-2zM7 16h3v1h-3zM11 16h1v1h-1zM14 16' +
  'h3v1h-3zM18 16h2v1h-2zM21 16h2v1h-2zM25 16h1v1h-1zM30 16h1v1h-1zM2 17h1v1h-1zM5 17h3v1h-3zM11 17' +
  'h1v1h-1zM16 17h3v1h-3zM24 17h2v1h-2zM4 18h1v1h-1zM7 18h2v1h-2zM13 18h1v1h-1zM15 18h2v1h-2zM21 18' +
  'h1v1h-1zM24 18h1v1h-1zM30 18h1v1h-1zM3 19h1v1h-1zM6 19h2v1h-2zM11 19h3v1h-3zM15 19h2v1h-2zM19 19' +
  'h1v1h-1zM21 19h2v1h-2zM24 19h2v1h-2zM28 19h3v1h-3zM2 20h2v1h-2zM7 20h2v1h-2zM11 20h1v1h-1zM14 20' +
  'h1v1h-1zM17 20h1v1h-1zM21 20h1v1h-1zM24 20h1v1h-1zM26 20h2v1h-2zM30 20h1v1h-1zM5 21h3v1h-3zM9 21' +
  'h4v1h-4zM15 21h1v1h-1zM20 21h1v1h-1zM22 21h2v1h-2zM2 22h3v1h-3zM6 22h4v1h-4zM13 22h1v1h-1zM15 22' +
  'h1v1h-1zM17 22h2v1h-2zM22 22h6v1h-6zM29 22h1v1h-1zM10 23h1v1h-1zM12 23h1v1h-1zM18 23h1v1h-1zM20 ' +
  '23h1v1h-1zM22 23h1v1h-1zM26 23h3v1h-3zM30 23h1v1h-1zM2 24h7v1h-7zM10 24h4v1h-4zM15 24h2v1h-2zM18' +
  ' 24h1v1h-1zM22 24h1v1h-1zM24 24h1v1h-1zM26 24h1v1h-1zM30 24h1v1h-1zM2 25h1v1h-1zM8 25h1v1h-1zM11' +
  ' 25h3v1h-3zM16 25h3v1h-3zM20 25h3v1h-3zM26 25h1v1h-1zM2 26h1v1h-1zM4 26h3v1h-3zM8 26h1v1h-1zM11 ' +
  '26h1v1h-1zM14 26h3v1h-3zM19 26h9v1h-9zM2 27h1v1h-1zM4 27h3v1h-3zM8 27h1v1h-1zM11 27h4v1h-4zM16 2' +
  '7h1v1h-1zM19 27h1v1h-1zM21 27h1v1h-1zM23 27h1v1h-1zM26 27h4v1h-4zM2 28h1v1h-1zM4 28h3v1h-3zM8 28' +
  'h1v1h-1zM10 28h1v1h-1zM12 28h3v1h-3zM17 28h1v1h-1zM21 28h2v1h-2zM26 28h1v1h-1zM29 28h2v1h-2zM2 2' +
  '9h1v1h-1zM8 29h1v1h-1zM11 29h1v1h-1zM13 29h2v1h-2zM19 29h1v1h-1zM22 29h1v1h-1zM24 29h1v1h-1zM27 ' +
  '29h1v1h-1zM2 30h7v1h-7zM10 30h1v1h-1zM14 30h6v1h-6zM22 30h3v1h-3zM26 30h1v1h-1zM30 30h1v1h-1z'

/** The code that leads to the platform's account in WeChat; each of its modules is one unit wide. */
export const followCode = rect(0, 0, 33, 33, '#FFFFFF') + path(modules, '#202020')
