/*
 * Draws numbered portraits with DiceBear's notionists style and colours them afterwards. The
 * number settles the gender, and `pick` chooses the parts by remainder, some from the number and
 * some from a count within the gender, so the same number gives the same face. The finished SVG
 * text then goes through `paint`, which swaps black and white in certain groups for colours.
 */
import { createAvatar } from '@dicebear/core'
import * as notionists from '@dicebear/notionists'

type Gender = 'female' | 'male'

type Variants<Part extends 'hair' | 'body' | 'lips' | 'nose' | 'brows' | 'glasses'> = NonNullable<
  notionists.Options[Part]
>

interface Wardrobe {
  /** Haircuts that suit a business portrait, each with its colour. */
  hair: [cut: Variants<'hair'>[number], color: string][]
  clothes: Variants<'body'>
}

const black = '#232733'
const brown = '#4B3A33'
const grey = '#8F939B'

/**
 * Cuts and clothes advance together, so their list lengths should share no factor. Women have 15
 * cuts and 7 clothes, a pair that repeats after 105 turns, and there are 25 women among the 60
 * faces; men have 16 and 7, which gives 112 turns for 35 men.
 */
const wardrobes: Record<Gender, Wardrobe> = {
  female: {
    hair: [
      ['variant41', black],
      ['variant04', brown],
      ['variant23', black],
      ['variant11', grey],
      ['variant48', black],
      ['variant43', brown],
      ['variant02', black],
      ['variant39', black],
      ['variant58', brown],
      ['variant30', black],
      ['variant36', brown],
      ['variant47', black],
      ['variant43', grey],
      ['variant08', black],
      ['variant11', black],
    ],
    clothes: [
      'variant13',
      'variant16',
      'variant21',
      'variant17',
      'variant14',
      'variant10',
      'variant09',
    ],
  },
  male: {
    hair: [
      ['variant55', black],
      ['variant13', brown],
      ['variant35', black],
      ['variant18', grey],
      ['variant05', black],
      ['variant27', black],
      ['variant16', brown],
      ['variant54', black],
      ['variant34', grey],
      ['variant25', black],
      ['variant15', brown],
      ['variant49', black],
      ['variant25', grey],
      ['variant38', black],
      ['variant24', black],
      ['variant01', brown],
    ],
    clothes: [
      'variant19',
      'variant16',
      'variant14',
      'variant20',
      'variant25',
      'variant17',
      'variant09',
    ],
  },
}

const lips: Variants<'lips'> = ['variant22', 'variant03', 'variant23', 'variant17', 'variant30']
const noses: Variants<'nose'> = ['variant13', 'variant01', 'variant05', 'variant14']
const brows: Variants<'brows'> = ['variant05', 'variant09', 'variant04']
const glasses: Variants<'glasses'> = ['variant11', 'variant08', 'variant03']

/**
 * These go to DiceBear, which takes hex colours without "#"; the skins and cloths are written
 * straight into the SVG and need it.
 */
const grounds = ['DCE7FB', 'FBE6D4', 'D9EFE4', 'E9E1F7', 'F9DEDC', 'D5ECF3', 'F6EBC8', 'E1E5EC']
const skins = ['#FFE4D0', '#FBD9BF', '#F5CDB0', '#FFEADB']
const cloths = [
  '#FFFFFF',
  '#C7D6F2',
  '#F4F1EA',
  '#AFC4E8',
  '#E9C9C3',
  '#C5D9CC',
  '#8FA3C4',
  '#DDD3EC',
]

/** The gender of face 1, 2, 3 … */
export const faceGenders: Gender[] = Array.from({ length: 60 }, (_, index) =>
  [0, 2, 3, 6].includes(index % 7) ? 'male' : 'female',
)

/**
 * Takes numbers from 1 to 60. Face 4 is male with two men before it, so its turn is 2: cut
 * variant35 and clothes variant14. Its own number gives ground F9DEDC and, being divisible by 4,
 * glasses.
 */
export function drawFace(number: number): string {
  const gender = faceGenders[number - 1]!
  // Counting each gender for itself lets it go through its whole wardrobe.
  const turn = faceGenders.slice(0, number - 1).filter((other) => other === gender).length
  const [cut, hairColor] = pick(wardrobes[gender].hair, turn)
  const svg = createAvatar(notionists, {
    size: 320,
    scale: 140,
    translateX: 5,
    translateY: 7,
    backgroundColor: [pick(grounds, number)],
    hair: [cut],
    body: [pick(wardrobes[gender].clothes, turn)],
    lips: [pick(lips, turn)],
    nose: [pick(noses, turn)],
    brows: [pick(brows, number)],
    eyes: ['variant05'],
    glasses: [pick(glasses, number)],
    glassesProbability: number % 4 === 0 ? 100 : 0,
    beardProbability: 0,
    gestureProbability: 0,
    bodyIconProbability: 0,
  }).toString()
  return paint(svg, { hairColor, skin: pick(skins, number), cloth: pick(cloths, turn) })
}

interface Colors {
  skin: string
  cloth: string
  hairColor: string
}

/** The designs are black on white; the first shape of a group is the one that takes the colour. */
function paint(svg: string, { skin, cloth, hairColor }: Colors): string {
  // The translate values find groups in the library's own drawing. Hair has to be coloured before
  // the last replacement, which leaves no #000 to find.
  const head = recolor(svg, 'translate(531 487)', '#fff', skin)
  const body = recolor(head, 'translate(178 1057)', '#fff', cloth)
  return recolor(body, 'translate(266 207)', '#000', hairColor).replaceAll('#000', black)
}

/**
 * Replaces only the first `from` after the start of `group`; both must occur in the SVG.
 */
function recolor(svg: string, group: string, from: string, to: string): string {
  const start = svg.indexOf(from, svg.indexOf(group))
  return svg.slice(0, start) + to + svg.slice(start + from.length)
}

function pick<T>(list: T[], index: number): T {
  return list[index % list.length]!
}
