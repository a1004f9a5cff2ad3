/*
 * Makes twelve square company marks as SVG strings, once, when the module loads. Each entry passes
 * two ground colours and a mark, built from shapes or a single character, to one function that
 * puts the mark over the ground.
 */
import { circle, fade, gradient, line, path, rect, text } from '../svg'

/** A company's mark on a ground 240 wide and high. */
function logo(ground: [string, string], mark: string): string {
  // The gradient's id is the same in each logo though the colours differ, so two logos placed
  // inline in one page would clash over it.
  return gradient('ground', ground) + rect(0, 0, 240, 240, 'url(#ground)') + mark
}

function character(word: string, color: string, size = 112): string {
  // The baseline sits 0.36 of the size below the centre, so characters of different sizes stay in
  // the middle: size 112 gives y 160.32.
  return text(word, { x: 120, y: 120 + size * 0.36, size, color, bold: true, centered: true })
}

/**
 * The type keeps this an exact pair, as logo requires; otherwise it would widen to a list of
 * strings.
 */
const white: [string, string] = ['#FFFFFF', '#F5F7FA']

/**
 * Holes are made by laying a smaller shape in the ground's colour on top. The ring uses two half
 * arcs, since one arc cannot end where it starts.
 */
export const logos = [
  logo(
    ['#2F6FD0', '#1A4E9C'],
    circle(120, 120, 78, 'rgba(255,255,255,.16)') + character('和', '#FFFFFF'),
  ),
  logo(
    white,
    path('M120 40l70 40v80l-70 40-70-40V80z', '#1E8A78') +
      path('M120 78l36 21v42l-36 21-36-21V99z', '#FFFFFF') +
      path('M120 102l16 9v18l-16 9-16-9v-18z', '#1E8A78'),
  ),
  logo(white, rect(46, 46, 148, 148, '#C2362F', 22) + character('鼎', '#FFFFFF', 104)),
  logo(
    ['#F3F8EE', '#E2EFD8'],
    path('M122 190C60 176 52 96 118 50c66 44 62 124 4 140z', '#5E9F52') +
      line('M120 196V104M120 140l24-22M120 162l-24-24', '#F3F8EE', 7),
  ),
  logo(
    ['#1E2742', '#131A30'],
    circle(158, 88, 22, '#F2B54A') +
      path('M34 178L96 82L138 146L158 118L206 178z', '#FFFFFF') +
      fade(0.35, path('M96 82L138 146L118 178H96z', '#1E2742')),
  ),
  logo(
    white,
    line('M96 120m-44 0a44 44 0 1 0 88 0a44 44 0 1 0-88 0', '#E2703A', 18) +
      line('M144 76a44 44 0 1 1-30 76', '#2C4A7C', 18),
  ),
  logo(['#7C6BE0', '#4B3DB0'], character('云', '#FFFFFF', 120)),
  logo(
    white,
    path('M44 96q38-40 76 0t76 0v28q-38 40-76 0t-76 0z', '#2F9BD6') +
      path('M44 146q38-40 76 0t76 0v20q-38 40-76 0t-76 0z', '#8CCBEE'),
  ),
  logo(
    ['#1F5C48', '#123F30'],
    rect(52, 52, 136, 136, 'rgba(255,255,255,.1)', 68) + character('信', '#F1DDA6', 104),
  ),
  logo(
    ['#FFF4E6', '#FFE6C7'],
    path('M120 44l76 76-76 76-76-76z', '#E8862E') +
      path('M120 82l38 38-38 38-38-38z', '#FFF4E6') +
      circle(120, 120, 14, '#E8862E'),
  ),
  logo(
    white,
    rect(58, 118, 32, 74, '#9DB9E8', 6) +
      rect(104, 82, 32, 110, '#5584D6', 6) +
      rect(150, 48, 32, 144, '#1953A4', 6),
  ),
  logo(['#E9573F', '#C23A2B'], character('源', '#FFFFFF', 116)),
]
