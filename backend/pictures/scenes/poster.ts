import { readFileSync } from 'node:fs'
import { escaped } from '../../texts/html'
import { group, text } from '../svg'

export interface Partner {
  name: string
  /** Company and job. */
  company: string
}

/** Two who work together now, and on what. */
interface Cooperation {
  partners: [Partner, Partner]
  project: string
}

const widest = 570
const tallest = 160
const lineHeight = 1.4
const color = { name: '#8E1F1A', company: '#8C6A55' }

/** Members write good news on the same picture, so that they get what they have seen. */
const ground = () => readFileSync(new URL('../../../art/drawings/good-news.svg', import.meta.url), 'utf8')

/** The poster that tells of it, 750 wide and 1190 high. */
export function poster({ partners: [one, other], project }: Cooperation): string {
  const words =
    inMiddle('Tavlo企业家', 302, 26, color.company) +
    inMiddle(one.name, 372, 34, color.name, true) +
    inMiddle(inBrackets(one.company), 416, 24, color.company) +
    inMiddle(other.name, 472, 34, color.name, true) +
    inMiddle(inBrackets(other.company), 516, 24, color.company) +
    inMiddle('合作项目', 576, 26, color.company) +
    inLines(project)
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1190" viewBox="0 0 375 595">' +
    `${ground()}${group(words, 'transform="scale(0.5)"')}</svg>`
  )
}

const inBrackets = (company: string) => company.trim() && `（${company.trim()}）`

/** Long words are written smaller. */
function inMiddle(words: string, middle: number, largest: number, color: string, bold = false): string {
  const size = Math.min(largest, widest / widthOf(words))
  return text(escaped(words), { x: 375, y: middle + size * 0.36, size, color, bold, centered: true })
}

/** As wide as so many Chinese characters. */
const widthOf = (words: string) =>
  [...words].reduce((width, letter) => width + (letter > '\u2000' ? 1 : 0.6), 0)

function inLines(project: string): string {
  const sizes = [30, 26, 22, 19, 16]
  const size = sizes.find((one) => linesOf(project, one).length * one * lineHeight <= tallest) ?? 16
  const lines = linesOf(project, size).slice(0, tallest / size / lineHeight)
  return lines
    .map((line, index) => inMiddle(line, 604 + (index + 0.5) * size * lineHeight, size, color.name))
    .join('')
}

/** As few lines as hold the words, all about as long. */
function linesOf(project: string, size: number): string[] {
  return project.split('\n').flatMap((paragraph) => {
    const letters = [...paragraph]
    const count = Math.ceil((widthOf(paragraph) * size) / widest)
    const length = Math.ceil(letters.length / count)
    return Array.from({ length: count }, (_, line) => letters.slice(line * length, (line + 1) * length).join(''))
  })
}
