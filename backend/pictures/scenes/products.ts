/*
 * Draws pictures of products in a studio as SVG strings. Each product is a plain string of shapes
 * at fixed places; `shot` puts backdrop, light and shadow behind it. Finished pictures leave in
 * one list, while some bare products are also handed out for use on another ground. Everything is
 * put together once, when the module loads, so using a picture later costs no drawing.
 */
import { circle, ellipse, fade, glow, gradient, line, path, rect, text } from '../svg'

/** Every product stands on the floor line (y = 470) of a studio that is 600 wide and high. */
interface Studio {
  wall: [top: string, bottom: string]
  /**
   * Colour of the floor where it meets the wall; towards the viewer it runs into the wall's bottom
   * colour.
   */
  floor: string
}

/**
 * `satisfies` checks the entries yet keeps their names, so a misspelt studio below does not
 * compile.
 */
const studios = {
  sand: { wall: ['#F3E7D8', '#E8D3BA'], floor: '#DFC6A8' },
  sky: { wall: ['#DDE9FA', '#C5D8F4'], floor: '#B4CAEB' },
  sage: { wall: ['#E2EBDF', '#CBDBC8'], floor: '#B9CDB6' },
  rose: { wall: ['#F8E4E0', '#F0CFC9'], floor: '#E6BEB7' },
  grey: { wall: ['#EEF0F4', '#D9DEE7'], floor: '#C9D0DC' },
  ink: { wall: ['#3A4560', '#28314A'], floor: '#1F273C' },
} satisfies Record<string, Studio>

/** The shade on a body, which every picture with one has to define. */
export const roundness = gradient(
  'round',
  ['rgba(0,0,0,.04)', 'rgba(0,0,0,0)', 'rgba(0,0,0,.07)', 'rgba(0,0,0,.26)'],
  'right',
)

/**
 * The backdrop is opaque and has to come before the product. The gradients have the fixed ids
 * `wall`, `floor` and `round`, which count for a whole SVG document, so shots from different
 * studios can't share one.
 */
function shot({ wall, floor }: Studio, product: string, width = 150): string {
  // The floor starts at 430, behind the line on which products stand. The shadow's middle is at x
  // = 312, a little to the right, since the light comes from the left. `width` is half the
  // shadow's width: 150 makes it 300 wide and 39 high, and 0 draws none.
  return (
    gradient('wall', wall) +
    gradient('floor', [floor, wall[1]]) +
    roundness +
    rect(0, 0, 600, 600, 'url(#wall)') +
    glow(210, 170, 330, '#FFFFFF', 0.55) +
    rect(0, 430, 600, 170, 'url(#floor)') +
    fade(0.25, ellipse(312, 476, width, width * 0.13, '#1E2233')) +
    product
  )
}

/** A body that the light meets from the left. */
function body(x: number, y: number, width: number, height: number, fill: string, radius: number) {
  // The same outline twice, first in colour, then as a transparent shade. Both need the same
  // place, size and radius, or the shade would show beside the body.
  return rect(x, y, width, height, fill, radius) + rect(x, y, width, height, 'url(#round)', radius)
}

/**
 * The tin ends at 214 + 258 = 472, just past the floor line and within the shadow around y = 476,
 * so that it doesn't seem to float. The lid juts out 8 on either side.
 */
const teaTin =
  body(212, 214, 176, 258, '#2F6B55', 16) +
  body(204, 190, 192, 46, '#24523F', 12) +
  rect(236, 270, 108, 146, '#F5EEDC', 6) +
  path('M290 300q40 14 22 62q-46-8-22-62zM286 372q-34-2-34-42q36 2 34 42z', '#5E9A74') +
  line('M290 384v-50M262 398h56', '#24523F', 4) +
  ellipse(446, 470, 44, 10, '#4B7A5C') +
  path('M418 452q26-20 56 4q-20 18-56-4z', '#6FAE82')

/**
 * The glow comes between arm and shade: it lights up the arm but leaves the colour of the shade
 * alone. The round joint covers the bend at (352, 300).
 */
const lamp =
  ellipse(300, 466, 84, 16, '#30384A') +
  line('M300 460L352 300L258 196', '#30384A', 11) +
  circle(352, 300, 13, '#D9A55B') +
  glow(212, 268, 170, '#FFE3A0', 0.9) +
  path('M262 172L300 216L206 292Q158 250 176 202z', '#E8B04E') +
  path('M206 292Q158 250 176 202Q196 244 206 292z', '#FFF3CF')

/**
 * Goes from back to front: legs, backrest, seat, then the arms, which cover the sides of both. The
 * right arm is darker because it is turned away from the light; no `body` is used, so that
 * difference has to do the shading.
 */
const armchair =
  line('M206 420l-22 54M394 420l22 54M240 424v46M360 424v46', '#8C6240', 12) +
  rect(196, 186, 208, 200, '#3E6FB0', 56) +
  fade(0.16, rect(222, 214, 156, 130, '#FFFFFF', 40)) +
  rect(188, 346, 224, 74, '#2F5A96', 28) +
  rect(166, 300, 54, 118, '#3E6FB0', 26) +
  rect(380, 300, 54, 118, '#34609F', 26)

/**
 * The twigs start at (250, 270), and the neck of the vase, painted later from y = 262 down, hides
 * that point. The dark shape repeats the curves of the vase's right side, so a change to one has
 * to be made in the other.
 */
const vases =
  line('M250 270q-20-80-64-110M250 270q4-90 30-130M250 270q-2-60-30-96', '#8B7355', 4) +
  circle(186, 158, 12, '#E9D8B8') +
  circle(280, 138, 14, '#E9D8B8') +
  circle(220, 172, 10, '#E9D8B8') +
  path(
    'M226 262h50q-6 44 34 82q34 44 4 94q-10 32-62 32t-64-32q-28-50 6-94q38-38 32-82z',
    '#F6F4EF',
  ) +
  fade(
    0.14,
    path('M262 262h14q-6 44 34 82q34 44 4 94q-10 32-62 32q60-60 22-120q-24-40-12-88z', '#000000'),
  ) +
  path('M372 344h60q-2 20 16 44q18 50-8 76q-38 14-76 0q-26-26-8-76q18-24 16-44z', '#5B7FA6') +
  fade(0.25, line('M360 410h84M364 426h76', '#FFFFFF', 5))

/**
 * The band runs down to y = 356 while the cups begin at 320, so cups painted later hide its ends.
 */
const headphones =
  line('M196 356C176 116 424 116 404 356', '#F9FAFC', 26) +
  line('M206 330C196 140 404 140 394 330', '#D3DAE6', 5) +
  body(158, 320, 78, 142, '#F9FAFC', 36) +
  body(364, 320, 78, 142, '#F9FAFC', 36) +
  rect(222, 334, 30, 114, '#5A6880', 15) +
  rect(348, 334, 30, 114, '#5A6880', 15) +
  circle(186, 392, 5, '#537EE6')

/**
 * Flask and cup both end at 472 (186 + 286 and 396 + 76). Whoever changes a height has to move the
 * top by as much, or one of them leaves the floor.
 */
const thermos =
  body(246, 186, 108, 286, '#C4604A', 26) +
  fade(0.3, rect(262, 214, 12, 220, '#FFFFFF', 6)) +
  body(254, 130, 92, 62, '#30384A', 14) +
  rect(246, 188, 108, 12, '#E9EDF4') +
  line('M286 158h28', '#F5F7FA', 5) +
  rect(396, 396, 78, 76, '#F6F4EF', 14) +
  line('M474 414q26 4 20 26q-4 16-22 18', '#F6F4EF', 9)

/**
 * The loops of the bow mirror each other about x = 300: sideways steps change their sign, downward
 * ones stay. The knot comes last and covers the point where they meet.
 */
const giftBox =
  body(178, 270, 244, 202, '#B5322F', 8) +
  body(164, 228, 272, 58, '#C9403B', 8) +
  rect(280, 228, 42, 244, '#EBC678') +
  path('M300 226q-84-16-82-62q34-34 82 62zM300 226q84-16 82-62q-34-34-82 62z', '#EBC678') +
  fade(
    0.25,
    path('M300 226q-50-26-58-52q28 2 58 52zM300 226q50-26 58-52q-28 2-58 52z', '#7A4B12'),
  ) +
  circle(300, 222, 16, '#F6DCA0')

/**
 * The dark side ends in the same corner as the bag, so that it keeps to the outline. The flap is
 * painted over it and therefore stays in one even colour.
 */
const handbag =
  line('M236 270q-6-118 64-118t64 118', '#7A4A2E', 13) +
  path('M184 262H416L440 452Q440 472 420 472H180Q160 472 160 452z', '#A8683F') +
  fade(0.14, path('M372 262H416L440 452Q440 472 420 472H380z', '#000000')) +
  path('M184 262H416L422 316Q300 378 178 316z', '#935833') +
  rect(282, 326, 36, 42, '#EBC678', 8) +
  circle(300, 344, 6, '#7A4A2E') +
  fade(0.35, line('M176 452H424', '#F3D9BF', 3))

/**
 * The two parts of the strap end at y = 216 and 384, inside the case, which covers 192 to 408 and
 * has to be painted after them. The small circle in the middle comes after the hands to hide where
 * they meet.
 */
const watch =
  path('M252 96h96l12 120H240zM240 384h120l-12 90h-96z', '#3B2F2B') +
  fade(0.25, line('M264 110v96M336 110v96M262 396l6 66M338 396l-6 66', '#E8D8C8', 3)) +
  circle(300, 300, 108, '#D7B26A') +
  circle(300, 300, 94, '#FDFBF5') +
  line('M300 220v14M300 366v14M220 300h14M366 300h14', '#30384A', 6) +
  line('M300 300V250M300 300L338 322', '#1E2840', 8) +
  line('M300 300L262 354', '#C4504A', 3) +
  circle(300, 300, 7, '#1E2840') +
  rect(406, 288, 18, 24, '#D7B26A', 5)

/**
 * The label is as wide as the jar and has square corners. It fits only between y = 266 and 432,
 * where the jar's sides are straight; beyond that the corners, rounded by 40, would let it stick
 * out.
 */
const honey =
  body(204, 226, 192, 246, '#E9A93C', 40) +
  fade(0.35, rect(220, 260, 16, 170, '#FFFFFF', 8)) +
  body(222, 184, 156, 52, '#8C5A34', 12) +
  rect(204, 306, 192, 98, '#FFF8E6') +
  path('M300 322l27 16v32l-27 16-27-16v-32z', '#E9A93C') +
  line('M424 470L470 330', '#B98552', 11) +
  ellipse(420, 458, 24, 13, '#C99560')

/**
 * Circles with a common middle go from the largest to the smallest, since the reverse order would
 * hide the inner ones.
 */
const speakerBox =
  body(206, 150, 188, 322, '#4C3A32', 24) +
  rect(222, 168, 156, 286, '#2C2B33', 16) +
  circle(300, 244, 42, '#4A4B58') +
  circle(300, 244, 18, '#8B8D9B') +
  circle(300, 368, 62, '#4A4B58') +
  circle(300, 368, 44, '#383944') +
  circle(300, 368, 18, '#8B8D9B') +
  circle(364, 186, 4, '#7FD6A4')

/**
 * Both caps are painted after their containers and reach into them, to 256 where the bottle starts
 * at 252 and to 354 where the jar starts at 336, so that no gap shows between.
 */
const skinCare =
  body(186, 252, 88, 220, '#F7F3EC', 16) +
  body(206, 210, 48, 46, '#CFA76A', 8) +
  rect(204, 330, 52, 8, '#B99A6B', 4) +
  rect(212, 350, 36, 6, '#D5C5AA', 3) +
  body(292, 336, 128, 136, '#F2DCD6', 26) +
  body(286, 314, 140, 40, '#CFA76A', 12) +
  rect(322, 398, 64, 8, '#B98A7F', 4) +
  path('M430 470q10-70 74-84q-2 66-74 84z', '#7FAE8C')

const sauces =
  [
    [150, 168, '#A9321F'],
    [262, 220, '#C7722A'],
    [372, 180, '#6E2A1E'],
  ]
    .map(([x, height, color]) => {
      // TypeScript sees each entry of these mixed lists as a string or a number; the conversions
      // settle the type and change no value. Tops are counted back from 472, so a jar of any
      // height stands on the floor: one 168 tall starts at 304, and its label at about 358.
      const [at, tall] = [Number(x), Number(height)]
      return (
        body(at, 472 - tall, 96, tall, String(color), 16) +
        body(at + 8, 446 - tall, 80, 34, '#2B2D36', 8) +
        rect(at, 472 - tall * 0.68, 96, tall * 0.44, '#FFF6E2') +
        rect(at + 20, 472 - tall * 0.58, 56, 9, String(color), 4) +
        fade(0.5, rect(at + 28, 472 - tall * 0.44, 40, 6, String(color), 3))
      )
    })
    .join('') +
  path('M470 466q40-40 70-30q-6 36-70 30z', '#D9382E') +
  line('M536 438q8-12 18-12', '#5E9A48', 6)

/**
 * The ring reaches down to 300 + 78 + 8.5 = 386.5, but the front of the cushion, painted later,
 * covers it from 372 on. That makes it look stuck into the box. The stone follows after both.
 */
const ring =
  path('M170 330H430V452Q430 472 410 472H190Q170 472 170 452z', '#23305A') +
  rect(186, 346, 228, 110, '#31427A', 10) +
  `<circle cx="300" cy="300" r="78" fill="none" stroke="#E9C063" stroke-width="17"/>` +
  path('M186 372H414V456H186z', '#3B4E8E') +
  fade(
    0.5,
    `<path d="M236 254a78 78 0 0 1 64-32" fill="none" stroke="#FFF6DA" stroke-width="6"/>`,
  ) +
  path('M252 180h96l26 34-74 66-74-66z', '#BFE3F5') +
  path('M252 180l22 34 26-34 26 34 22-34 26 34H226z', '#EAF7FD') +
  path('M274 214h52l-26 66z', '#8FCBE8') +
  glow(352, 176, 70, '#FFFFFF', 0.9)

const figurines = [
  [180, '#E5722F', '#FFD9B8'],
  [300, '#3E77B6', '#F6D2B4'],
  [420, '#4E9A86', '#FFE3C7'],
]
  .map(([x, color, skin], index) => {
    const at = Number(x)
    // The middle figure, index 1, gets long ears and the outer two round ones. Ears go before the
    // head, which hides where they begin.
    const ears =
      index % 2
        ? line(`M${at - 26} 250l-10-46M${at + 26} 250l10-46`, String(color), 22)
        : circle(at - 40, 238, 18, String(color)) + circle(at + 40, 238, 18, String(color))
    return (
      ears +
      body(at - 34, 366, 68, 106, String(color), 26) +
      circle(at, 300, 62, String(color)) +
      ellipse(at, 312, 46, 40, String(skin)) +
      circle(at - 18, 306, 6, '#2B2730') +
      circle(at + 18, 306, 6, '#2B2730') +
      line(`M${at - 8} 326q8 8 16 0`, '#2B2730', 4) +
      fade(0.6, circle(at - 30, 322, 7, '#F28B82') + circle(at + 30, 322, 7, '#F28B82'))
    )
  })
  .join('')

/**
 * Brings its own shadow, a circle of the same size moved 10 to the right and 8 down, which is why
 * its shot asks for a floor shadow of 0.
 */
const teaCake =
  circle(310, 326, 150, 'rgba(40,22,12,.2)') +
  circle(300, 318, 150, '#F3ECDD') +
  circle(300, 318, 112, '#FBF7EC') +
  fade(
    0.6,
    line(
      Array.from({ length: 28 }, (_, i) => {
        // 28 steps of 0.2244 radians make 6.283, a full turn, so a new number of folds needs a new
        // angle. The folds run from 116 to 148, between the inner circle of 112 and the rim of
        // 150; the first one is M416 318L448 318.
        const [cos, sin] = [Math.cos(i * 0.2244), Math.sin(i * 0.2244)]
        return `M${Math.round(300 + cos * 116)} ${Math.round(318 + sin * 116)}L${Math.round(300 + cos * 148)} ${Math.round(318 + sin * 148)}`
      }).join(''),
      '#D6CBB2',
      4,
    ),
  ) +
  circle(300, 318, 66, '#B3261E') +
  text('茶', { x: 300, y: 348, size: 84, color: '#FFF3D6', bold: true, centered: true }) +
  path('M410 470q60-60 110-40q-20 50-110 40z', '#6B4B33') +
  fade(0.5, line('M420 464q50-30 90-30', '#A87B54', 4))

/**
 * The pale strip repeats the bag's left edge and lower corner, through (198, 472) and (178, 452),
 * so a new outline has to be carried over to it. Of the beans, each later one lies 5 higher and
 * over the one before.
 */
const coffeeBag =
  path('M196 176H404L422 452Q422 472 402 472H198Q178 472 178 452z', '#2B2D36') +
  path('M196 176H404V146H196z', '#3A3D49') +
  line('M196 176H404', '#C9963F', 5) +
  fade(0.12, path('M196 176h60l-20 296h-38q-20 0-20-20z', '#FFFFFF')) +
  rect(222, 252, 156, 156, '#F4EFE6', 8) +
  ellipse(300, 312, 30, 40, '#8C5A34') +
  line('M300 274q-16 20 0 38t0 38', '#F4EFE6', 6) +
  rect(252, 372, 96, 10, '#8C5A34', 5) +
  [448, 478, 462].map((x, i) => ellipse(x, 462 - i * 5, 15, 10, '#6B4B33')).join('')

/**
 * The pairs are 58 high but only 54 apart, at 252, 306, 360 and 414, so they overlap by 4 and no
 * backdrop shows through. Each seam lies 46 below the top of its pair; the patch comes later and
 * covers part of the first.
 */
const jeans =
  body(160, 360, 280, 58, '#2F4E7E', 16) +
  body(166, 306, 268, 58, '#4A6FA5', 16) +
  body(172, 252, 256, 58, '#7C9CC6', 16) +
  body(156, 414, 288, 58, '#1E3558', 16) +
  [258, 312, 366, 420].map((y) => fade(0.7, line(`M196 ${y + 40}H404`, '#E0A95B', 3))).join('') +
  rect(352, 264, 52, 34, '#A8683F', 4) +
  line('M362 276h32M362 286h20', '#F3D9BF', 3)

/**
 * The case ends at 460 instead of 472 to leave room for the wheels, which reach down to 464 + 15 =
 * 479. Its body hides the lower ends of the handle.
 */
const suitcase =
  line('M256 190V112H344V190', '#8592A6', 12) +
  rect(240, 100, 120, 22, '#34435C', 10) +
  body(190, 184, 220, 276, '#3F8F86', 26) +
  fade(0.3, line('M226 204V440M262 204V440M300 204V440M338 204V440M374 204V440', '#123B37', 7)) +
  rect(190, 308, 220, 12, '#2B6660') +
  rect(282, 296, 36, 34, '#E9C063', 6) +
  [222, 378].map((x) => circle(x, 464, 15, '#22283A')).join('')

/**
 * The tube ends at (458, 230), inside the cuff, and has to be painted before it so that its end is
 * hidden.
 */
const bloodPressure =
  body(150, 286, 220, 186, '#F7F9FC', 26) +
  rect(174, 308, 172, 104, '#CFE3DA', 10) +
  text('118', { x: 194, y: 356, size: 46, color: '#22332A', bold: true }) +
  text('76', { x: 194, y: 400, size: 40, color: '#22332A', bold: true }) +
  path('M318 350q-16-12-16-22q0-8 8-8q6 0 8 6q2-6 8-6q8 0 8 8q0 10-16 22z', '#E5484D') +
  circle(260, 442, 16, '#537EE6') +
  line('M368 380q60 10 50-60t40-90', '#5A6880', 9) +
  body(396, 150, 96, 120, '#3E6FB0', 26) +
  rect(396, 196, 96, 26, '#2F5A96')

/** What a photographer can put before the backdrop; drawn for a ground of 600 by 600. */
export const subjects = { skinCare, handbag, armchair, sauces, ring, figurines, jeans, coffeeBag }

/**
 * The list carries no names, so a picture can be told only by its place: inserting or moving one
 * changes what later indexes show. The last argument fits the shadow to the foot of the product,
 * from 110 for the slim lamp to 210 for the row of sauces.
 */
export const products = [
  shot(studios.sage, teaTin),
  shot(studios.sky, lamp, 110),
  shot(studios.sand, armchair, 170),
  shot(studios.grey, vases, 180),
  shot(studios.sky, headphones, 160),
  shot(studios.sand, thermos, 130),
  shot(studios.rose, giftBox, 170),
  shot(studios.grey, handbag, 170),
  shot(studios.ink, watch, 110),
  shot(studios.sand, honey, 140),
  shot(studios.grey, speakerBox, 130),
  shot(studios.rose, skinCare, 170),
  shot(studios.sand, sauces, 210),
  shot(studios.grey, ring, 150),
  shot(studios.sky, figurines, 190),
  shot(studios.sage, teaCake, 0),
  shot(studios.sand, coffeeBag, 140),
  shot(studios.grey, jeans, 170),
  shot(studios.sage, suitcase, 130),
  shot(studios.sky, bloodPressure, 190),
]
