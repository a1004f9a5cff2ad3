/** Light and colours of a place in the open air. */
export interface Mood {
  /**
   * Needs at least one colour, as summit fades its farthest ridge into the last one.
   */
  sky: string[]
  far: string
  middle: string
  /**
   * Also the single colour of the small people in summit, teaHills and lake.
   */
  near: string
  /**
   * Colours the sun and its glow, and the ripples on the lake.
   */
  light: string
  water: string[]
}

/**
 * The satisfies check holds each entry to the shape of Mood but keeps the exact names as keys, so
 * a misspelt mood fails to compile.
 */
export const moods = {
  dusk: {
    sky: ['#3D4E8A', '#A873A5', '#F5A98C', '#FFD9A8'],
    far: '#8E78A8',
    middle: '#5A5788',
    near: '#2C3158',
    light: '#FFE2A6',
    water: ['#E9A493', '#6B5E93', '#343A68'],
  },
  night: {
    sky: ['#0E1A3C', '#1E3468', '#41599A'],
    far: '#2C427E',
    middle: '#1C2D5C',
    near: '#0D1836',
    light: '#FFD88A',
    water: ['#2E4683', '#17264F', '#0E1836'],
  },
  dawn: {
    sky: ['#86B7E6', '#C5DCF1', '#FDE6CF'],
    far: '#B5C9E0',
    middle: '#8AA6C8',
    near: '#4D6B92',
    light: '#FFF4DC',
    water: ['#DCE6EE', '#9FBBD6', '#6F92B8'],
  },
  noon: {
    sky: ['#4A93DC', '#8FC3EF', '#DDF0FB'],
    far: '#A9C9E4',
    middle: '#6E9DC4',
    near: '#2F5F85',
    light: '#FFFFFF',
    water: ['#A9D4EC', '#5FA3CC', '#3C7FAE'],
  },
  spring: {
    sky: ['#9CCBE8', '#D6EBF0', '#F6F3DF'],
    far: '#A9CDBE',
    middle: '#6FAE91',
    near: '#2F6B55',
    light: '#FFF8DA',
    water: ['#CFE7E0', '#8CC1B3', '#5A9A8C'],
  },
} satisfies Record<string, Mood>
