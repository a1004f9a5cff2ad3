import { expect, it } from 'vitest'
import { followFingers } from './followFingers'

type Step = [type: string, x: number, pointerId?: number]

it.each<[string, Step[], boolean]>([
  ['stays', [['down', 50], ['up', 50]], true],
  ['trembles', [['down', 50], ['move', 58], ['up', 58]], true],
  ['slips', [['down', 50], ['move', 59], ['up', 59]], false],
  ['lifts elsewhere', [['down', 50], ['up', 59]], false],
  ['drags away and back', [['down', 50], ['move', 90], ['move', 50], ['up', 50]], false],
  ['is joined by another', [['down', 50], ['down', 90, 2], ['up', 90, 2], ['up', 50]], false],
  ['is taken over by the phone', [['down', 50], ['cancel', 50]], false],
])('takes a finger that %s for a tap or not', (_, steps, isTap) => {
  const area = document.createElement('div')
  const releases: boolean[] = []
  followFingers(area, document.createElement('div'), {
    limits: () => [0.5, 2],
    settle() {},
    release: (tapped) => void releases.push(tapped),
  })
  for (const [type, clientX, pointerId = 1] of steps) {
    area.dispatchEvent(new PointerEvent(`pointer${type}`, { clientX, pointerId }))
  }
  expect(releases).toEqual([isTap])
})
