import { circle, ellipse, fade, glow, gradient, group, move, path, rect } from '../svg'

interface Material {
  light: string
  dark: string
  /** Of the wall that its medals hang on. */
  wall: string
}

/** From the least to the most precious. */
export const materials = {
  铜牌: { light: '#F6D3AE', dark: '#A9622F', wall: '#4A2712' },
  银牌: { light: '#F1F5FA', dark: '#7F8EA6', wall: '#2B3547' },
  金牌: { light: '#FFE8A3', dark: '#CC8A10', wall: '#4D3206' },
  翡翠: { light: '#C9F3DF', dark: '#1E8A62', wall: '#0C3B2B' },
  蓝钻: { light: '#D0E4FF', dark: '#2A5FC4', wall: '#0F2550' },
  紫晶: { light: '#E8D8FF', dark: '#7440B8', wall: '#2E1552' },
} satisfies Record<string, Material>

/** Where the stars of a medal stand, by how many it has. */
const places = [
  [[120, 114, 1.9]],
  [
    [83, 116, 1.3],
    [157, 116, 1.3],
  ],
  [
    [120, 84, 1.25],
    [80, 140, 1.25],
    [160, 140, 1.25],
  ],
] as const

const star = 'M0-26l7.600 15.800 17.400 2.400-12.700 12 3.200 17.200L0 13.200-15.500 21.400l3.200-17.200-12.700-12 17.400-2.400z'

const leaves = [40, 62, 84, 106, 128].map((angle) =>
  group(ellipse(0, 90, 15, 5.5, '#FFFFFF'), `transform="translate(120 120) rotate(${angle - 28})"`),
)
const mirrored = (body: string) => group(body, 'transform="translate(240 0) scale(-1 1)"')

/** It fills a circle, as it also stands at the edge of members' pictures. */
function medal({ light, dark }: Material, stars: number): string {
  const wreath = leaves.join('')
  return (
    gradient('rim', [light, dark, light]) +
    gradient('face', [dark, light]) +
    circle(120, 120, 120, dark) +
    circle(120, 120, 115, 'url(#rim)') +
    circle(120, 120, 103, dark) +
    fade(0.55, circle(120, 120, 99, 'url(#face)')) +
    fade(0.5, wreath + mirrored(wreath)) +
    places[stars - 1]!.map(([x, y, size]) => move(x, y, path(star, '#FFFFFF'), size)).join('') +
    fade(0.16, path('M22 92A102 102 0 0 1 192 48L64 206A102 102 0 0 1 22 92z', '#FFFFFF'))
  )
}

const starCounts = [1, 2, 3]

export const medals = Object.values(materials).flatMap((material) =>
  starCounts.map((stars) => () => medal(material, stars)),
)

/** What stands behind a medal that has the screen to itself, one for each material. */
export const medalWalls = Object.values(materials).map(({ light, dark, wall }) => () => {
  const rays = ['M330 0h90l180 1624H150z', 'M60 0h110L120 1624H-320z', 'M580 0h110l380 1624H630z']
  return (
    gradient('wall', [dark, wall, wall]) +
    gradient('ray', [light, dark, wall]) +
    rect(0, 0, 750, 1624, 'url(#wall)') +
    fade(0.14, path(rays.join(''), 'url(#ray)')) +
    glow(375, 470, 430, light, 0.5)
  )
})
