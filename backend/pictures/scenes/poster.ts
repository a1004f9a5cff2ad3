import { fade, gradient, line, path, randomFrom, rect, text } from '../svg'

export interface Partner {
  name: string
  company: string
  job: string
}

/** The poster that tells of two who work together now, 600 wide and 800 high. */
export function poster(partners: [Partner, Partner], project: string, seed: number): string {
  const random = randomFrom(seed)
  const rays = Array.from({ length: 18 }, (_, index) => {
    const [from, to] = [index * 20, index * 20 + 9].map((turn) => (turn * Math.PI) / 180)
    const at = (turn: number) =>
      `${Math.round(300 + Math.cos(turn) * 800)} ${Math.round(190 + Math.sin(turn) * 800)}`
    return `M300 190L${at(from!)}L${at(to!)}z`
  })
  const confetti = Array.from({ length: 46 }, () => {
    const [x, y] = [random(10, 590), random(10, 330)]
    const color = ['#FFE6A0', '#FF9E7A', '#FFFFFF', '#F6C453'][random(0, 3)]!
    return `<rect x="${x}" y="${y}" width="12" height="6" fill="${color}" transform="rotate(${random(0, 170)} ${x} ${y})"/>`
  })
  const centered = (words: string, y: number, size: number, color: string, bold = false) =>
    text(words, { x: 300, y, size, color, bold, centered: true })
  const party = ({ name, company, job }: Partner, y: number) =>
    centered(name, y, 42, '#8E1F1A', true) +
    centered(shortened(`${company} ${job}`), y + 36, 20, '#8C6A55')
  return (
    gradient('ground', ['#E23B2E', '#B3201B', '#8E1512']) +
    gradient('gold', ['#FFF3C9', '#F2C25B']) +
    rect(0, 0, 600, 800, 'url(#ground)') +
    fade(0.12, path(rays.join(''), '#FFE6A0')) +
    fade(0.85, confetti.join('')) +
    centered('喜报', 190, 132, 'url(#gold)', true) +
    line('M120 236H250M350 236H480', '#F6C453', 3) +
    centered('合作达成', 246, 28, '#FFE9B8') +
    rect(48, 280, 504, 420, '#FFF9EC', 18) +
    rect(60, 292, 480, 396, 'none', 12).replace('/>', ' stroke="#E9C88A" stroke-width="2"/>') +
    party(partners[0], 356) +
    line('M190 430H270M330 430H410', '#E9C88A', 2) +
    path('M300 444q-20-14-20-26q0-10 10-10q7 0 10 8q3-8 10-8q10 0 10 10q0 12-20 26z', '#D9382E') +
    party(partners[1], 496) +
    rect(84, 566, 432, 96, '#FBE7C9', 12) +
    inLines(project)
      .map((row, index, { length }) =>
        centered(row, 622 + index * 34 - (length - 1) * 17, 26, '#8E1F1A', true),
      )
      .join('') +
    centered('Tavlo 人脉 见证好合作', 754, 22, '#FFE0A8')
  )
}

const widest = 23

const shortened = (words: string) =>
  words.length > widest ? `${words.slice(0, widest - 1)}…` : words

const inLines = (words: string) =>
  words.length > 15
    ? [words.slice(0, Math.ceil(words.length / 2)), words.slice(Math.ceil(words.length / 2))]
    : [words]
