/*
 * Paints four open-air views in the colours of a given mood. They share the same backdrop, built
 * by sky, clouds and ridge, and go from the far layers to the near ones, so that a hill hides the
 * foot of what lies behind it. One random source passes through the helpers, so the order in which
 * they are called is part of how a seed turns into a picture.
 */
import { circle, ellipse, fade, glow, gradient, line, path, randomFrom, rect } from '../svg'
import type { Random } from '../svg'
import type { Mood } from './moods'
import { figure } from './people'

/**
 * The glow comes before the disc and has the same centre, so the sun stays sharp in the middle of
 * its light. The pair is spread into the first two arguments.
 */
function sky(mood: Mood, sun: [x: number, y: number]): string {
  return (
    gradient('sky', mood.sky) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(...sun, 300, mood.light) +
    circle(...sun, 26, mood.light)
  )
}

/**
 * Two clouds of three ellipses, scaled by size. The ranges for x keep them apart: the left one
 * ends at 368 at most, the right one begins at 416 at least.
 */
function clouds(random: Random, color: string): string {
  const cloud = (x: number, y: number, size: number) =>
    ellipse(x, y, size * 2, size * 0.34, color) +
    ellipse(x - size * 0.5, y - size * 0.22, size * 0.8, size * 0.4, color) +
    ellipse(x + size * 0.5, y - size * 0.14, size * 0.7, size * 0.3, color)
  return fade(
    0.45,
    cloud(random(80, 260), random(70, 120), 54) + cloud(random(500, 720), random(50, 170), 42),
  )
}

/**
 * Peaks lie between top and top + drop, and as y grows downwards, top is the highest. With 220 and
 * 90 they fall from 220 to 310.
 */
function ridge(random: Random, top: number, drop: number, fill: string): string {
  let d = `M-20 600V${top + random(0, drop)}`
  // The loop advances x itself and stops at 820 or beyond, so the outline has passed the right
  // edge before it is closed at the bottom.
  for (let x = 0; x < 820;) {
    x += random(70, 120)
    d += `L${x} ${top + random(0, drop)}`
  }
  return path(`${d}V600z`, fill)
}

/** Ridges behind ridges, and a team that has made it to the top. */
export function summit(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // Each place is 34 further right and 7 higher, to follow the slope of the front hill. The
  // heights are drawn here, before the sky takes its values.
  const team = [0, 1, 2, 3, 4].map((place) =>
    figure(
      {
        x: 452 + place * 34,
        y: 462 - place * 7,
        height: random(50, 58),
        cheering: place % 2 === 1,
      },
      mood.near,
    ),
  )
  return (
    sky(mood, [random(180, 320), 190]) +
    clouds(random, '#FFFFFF') +
    gradient('far', [mood.far, mood.sky.at(-1)!]) +
    gradient('middle', [mood.middle, mood.far]) +
    fade(0.7, ridge(random, 220, 90, 'url(#far)')) +
    ridge(random, 300, 90, 'url(#middle)') +
    fade(0.85, ridge(random, 390, 60, mood.middle)) +
    path('M0 600V560C120 520 250 540 340 500S520 440 640 428L800 470V600z', mood.near) +
    team.join('')
  )
}

/** Rows of tea bushes on round hills. */
export function teaHills(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // The first row runs 10 below the edge of the near hill at every point of the curve. The points
  // then move down by 24 to 30 a row, so the rows spread as they come closer.
  const rows = Array.from(
    { length: 9 },
    (_, row) =>
      `M-20 ${470 + row * 24}C200 ${380 + row * 26} 420 ${400 + row * 30} 820 ${520 + row * 26}`,
  ).join('')
  // These belong to the hill behind. The near hill is painted after them and hides their lower
  // part.
  const upper = Array.from(
    { length: 7 },
    (_, row) =>
      `M330 ${410 + row * 15}C480 ${320 + row * 20} 640 ${310 + row * 22} 820 ${350 + row * 24}`,
  ).join('')
  return (
    sky(mood, [random(500, 660), 130]) +
    clouds(random, '#FFFFFF') +
    gradient('slope', [mood.middle, mood.near]) +
    fade(0.6, ridge(random, 230, 70, mood.far)) +
    path('M260 600V440C420 320 640 290 820 330V600z', mood.middle) +
    fade(0.5, line(upper, mood.near, 7)) +
    path('M-20 600V460C200 370 420 390 820 510V600z', 'url(#slope)') +
    fade(0.45, line(rows, mood.far, 8)) +
    figure({ x: 250, y: 458, height: 46 }, mood.near) +
    figure({ x: 284, y: 456, height: 42 }, mood.near)
  )
}

/** A calm lake with a pavilion. */
export function lake(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  const pavilion =
    path('M520 356q70-8 92-58q22 50 92 58l-8 10H528z', mood.near) +
    rect(548, 364, 8, 62, mood.near) +
    rect(668, 364, 8, 62, mood.near) +
    rect(608, 364, 8, 62, mood.near) +
    rect(530, 420, 164, 14, mood.near)
  let ripples = ''
  // The strokes start at y 446 or lower, below the water's edge at 430, and are joined into one
  // path.
  for (let count = 0; count < 46; count++) {
    ripples += `M${random(0, 780)} ${random(446, 590)}h${random(16, 70)}`
  }
  return (
    sky(mood, [random(160, 300), 210]) +
    clouds(random, '#FFFFFF') +
    gradient('water', mood.water) +
    fade(0.6, ridge(random, 250, 70, mood.far)) +
    fade(0.8, ridge(random, 330, 50, mood.middle)) +
    rect(0, 430, 800, 170, 'url(#water)') +
    fade(0.35, line(ripples, mood.light, 2)) +
    pavilion +
    fade(0.25, path('M528 436h168l-40 70h-88z', mood.near)) +
    path('M150 512h130q-14 22-40 22h-52q-26 0-38-22z', mood.near) +
    figure({ x: 206, y: 514, height: 46 }, mood.near) +
    path('M0 600V548q90-30 210 52z', mood.near)
  )
}

const golfer = { hair: '#33302F', coat: '#F7F9FC', trousers: '#2F4858' }

/** A golf green in the morning. */
export function golfGreen(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // The pole starts at 540 496, where the hole is. The club is a separate line fitted to the
  // golfer at 330 516, so the two have to move together.
  return (
    sky(mood, [random(560, 680), 150]) +
    clouds(random, '#FFFFFF') +
    gradient('grass', ['#A8D08D', '#5E9E63']) +
    gradient('green', ['#CBE5A4', '#8CC37E']) +
    fade(0.6, ridge(random, 270, 60, mood.far)) +
    path('M0 600V392C160 330 330 360 470 372S700 340 800 360V600z', '#7DB47C') +
    path('M0 600V450C200 380 540 400 800 440V600z', 'url(#grass)') +
    ellipse(470, 500, 250, 56, 'url(#green)') +
    ellipse(180, 470, 84, 18, '#F3E6C2') +
    ellipse(540, 496, 9, 4, '#3C5C45') +
    line('M540 496V286', '#FFFFFF', 4) +
    path('M540 288l74 24-74 26z', '#E5484D') +
    circle(440, 514, 6, '#FFFFFF') +
    figure({ x: 330, y: 516, height: 118 }, golfer) +
    line('M336 452l34 60h12', '#2F4858', 4)
  )
}
