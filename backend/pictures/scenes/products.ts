import { circle, ellipse, fade, glow, gradient, line, path, rect } from '../svg'

/** Every product stands on the floor line (y = 470) of a studio that is 600 wide and high. */
interface Studio {
  wall: [top: string, bottom: string]
  floor: string
}

const studios = {
  sand: { wall: ['#F3E7D8', '#E8D3BA'], floor: '#DFC6A8' },
  sky: { wall: ['#DDE9FA', '#C5D8F4'], floor: '#B4CAEB' },
  sage: { wall: ['#E2EBDF', '#CBDBC8'], floor: '#B9CDB6' },
  rose: { wall: ['#F8E4E0', '#F0CFC9'], floor: '#E6BEB7' },
  grey: { wall: ['#EEF0F4', '#D9DEE7'], floor: '#C9D0DC' },
  ink: { wall: ['#3A4560', '#28314A'], floor: '#1F273C' },
} satisfies Record<string, Studio>

function shot({ wall, floor }: Studio, product: string, width = 150): string {
  return (
    gradient('wall', wall) +
    gradient('floor', [floor, wall[1]]) +
    gradient(
      'round',
      ['rgba(0,0,0,.04)', 'rgba(0,0,0,0)', 'rgba(0,0,0,.07)', 'rgba(0,0,0,.26)'],
      'right',
    ) +
    rect(0, 0, 600, 600, 'url(#wall)') +
    glow(210, 170, 330, '#FFFFFF', 0.55) +
    rect(0, 430, 600, 170, 'url(#floor)') +
    fade(0.25, ellipse(312, 476, width, width * 0.13, '#1E2233')) +
    product
  )
}

/** A body that the light meets from the left. */
function body(x: number, y: number, width: number, height: number, fill: string, radius: number) {
  return rect(x, y, width, height, fill, radius) + rect(x, y, width, height, 'url(#round)', radius)
}

const teaTin =
  body(212, 214, 176, 258, '#2F6B55', 16) +
  body(204, 190, 192, 46, '#24523F', 12) +
  rect(236, 270, 108, 146, '#F5EEDC', 6) +
  path('M290 300q40 14 22 62q-46-8-22-62zM286 372q-34-2-34-42q36 2 34 42z', '#5E9A74') +
  line('M290 384v-50M262 398h56', '#24523F', 4) +
  ellipse(446, 470, 44, 10, '#4B7A5C') +
  path('M418 452q26-20 56 4q-20 18-56-4z', '#6FAE82')

const lamp =
  ellipse(300, 466, 84, 16, '#30384A') +
  line('M300 460L352 300L258 196', '#30384A', 11) +
  circle(352, 300, 13, '#D9A55B') +
  glow(212, 268, 170, '#FFE3A0', 0.9) +
  path('M262 172L300 216L206 292Q158 250 176 202z', '#E8B04E') +
  path('M206 292Q158 250 176 202Q196 244 206 292z', '#FFF3CF')

const armchair =
  line('M206 420l-22 54M394 420l22 54M240 424v46M360 424v46', '#8C6240', 12) +
  rect(196, 186, 208, 200, '#3E6FB0', 56) +
  fade(0.16, rect(222, 214, 156, 130, '#FFFFFF', 40)) +
  rect(188, 346, 224, 74, '#2F5A96', 28) +
  rect(166, 300, 54, 118, '#3E6FB0', 26) +
  rect(380, 300, 54, 118, '#34609F', 26)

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

const headphones =
  line('M196 356C176 116 424 116 404 356', '#F9FAFC', 26) +
  line('M206 330C196 140 404 140 394 330', '#D3DAE6', 5) +
  body(158, 320, 78, 142, '#F9FAFC', 36) +
  body(364, 320, 78, 142, '#F9FAFC', 36) +
  rect(222, 334, 30, 114, '#5A6880', 15) +
  rect(348, 334, 30, 114, '#5A6880', 15) +
  circle(186, 392, 5, '#537EE6')

const thermos =
  body(246, 186, 108, 286, '#C4604A', 26) +
  fade(0.3, rect(262, 214, 12, 220, '#FFFFFF', 6)) +
  body(254, 130, 92, 62, '#30384A', 14) +
  rect(246, 188, 108, 12, '#E9EDF4') +
  line('M286 158h28', '#F5F7FA', 5) +
  rect(396, 396, 78, 76, '#F6F4EF', 14) +
  line('M474 414q26 4 20 26q-4 16-22 18', '#F6F4EF', 9)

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

const handbag =
  line('M236 270q-6-118 64-118t64 118', '#7A4A2E', 13) +
  path('M184 262H416L440 452Q440 472 420 472H180Q160 472 160 452z', '#A8683F') +
  fade(0.14, path('M372 262H416L440 452Q440 472 420 472H380z', '#000000')) +
  path('M184 262H416L422 316Q300 378 178 316z', '#935833') +
  rect(282, 326, 36, 42, '#EBC678', 8) +
  circle(300, 344, 6, '#7A4A2E') +
  fade(0.35, line('M176 452H424', '#F3D9BF', 3))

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

const honey =
  body(204, 226, 192, 246, '#E9A93C', 40) +
  fade(0.35, rect(220, 260, 16, 170, '#FFFFFF', 8)) +
  body(222, 184, 156, 52, '#8C5A34', 12) +
  rect(204, 306, 192, 98, '#FFF8E6') +
  path('M300 322l27 16v32l-27 16-27-16v-32z', '#E9A93C') +
  line('M424 470L470 330', '#B98552', 11) +
  ellipse(420, 458, 24, 13, '#C99560')

const speakerBox =
  body(206, 150, 188, 322, '#4C3A32', 24) +
  rect(222, 168, 156, 286, '#2C2B33', 16) +
  circle(300, 244, 42, '#4A4B58') +
  circle(300, 244, 18, '#8B8D9B') +
  circle(300, 368, 62, '#4A4B58') +
  circle(300, 368, 44, '#383944') +
  circle(300, 368, 18, '#8B8D9B') +
  circle(364, 186, 4, '#7FD6A4')

const skinCare =
  body(186, 252, 88, 220, '#F7F3EC', 16) +
  body(206, 210, 48, 46, '#CFA76A', 8) +
  rect(204, 330, 52, 8, '#B99A6B', 4) +
  rect(212, 350, 36, 6, '#D5C5AA', 3) +
  body(292, 336, 128, 136, '#F2DCD6', 26) +
  body(286, 314, 140, 40, '#CFA76A', 12) +
  rect(322, 398, 64, 8, '#B98A7F', 4) +
  path('M430 470q10-70 74-84q-2 66-74 84z', '#7FAE8C')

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
]
