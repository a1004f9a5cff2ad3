import { randomInt, randomUUID } from 'node:crypto'
import { Refusal } from '../refusal'
import type { World } from '../world'

const length = 4

/** A picture of digits, and the key under which the world remembers them. */
export function issueCaptcha(world: World): { blob: string; key: string } {
  const key = randomUUID()
  const digits = Array.from({ length }, () => randomInt(10))
  world.captchas.set(key, digits.join(''))
  return { key, blob: `data:image/svg+xml,${encodeURIComponent(drawn(digits))}` }
}

/** Each picture serves once, read rightly or not. */
export function spendCaptcha(world: World, key: string, text: string): void {
  const wanted = world.captchas.get(key)
  world.captchas.delete(key)
  if (!wanted || wanted !== text) throw new Refusal('图形验证码错误，请重新输入')
}

function drawn(digits: number[]): string {
  const texts = digits.map((digit, index) => {
    const [x, y] = [16 + index * 26, 30 + randomInt(-3, 4)]
    return `<text x="${x}" y="${y}" transform="rotate(${randomInt(-20, 21)} ${x} ${y})">${digit}</text>`
  })
  const line = `<path d="M0 ${randomInt(10, 30)}Q60 ${randomInt(0, 40)} 120 ${randomInt(10, 30)}"/>`
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 40"><rect width="120" height="40" fill="#e8f0ff"/>' +
    `<g font-family="monospace" font-size="28" fill="#1953a4">${texts.join('')}</g>` +
    `<g fill="none" stroke="#537ee6" stroke-width="1.5">${line}</g></svg>`
  )
}
