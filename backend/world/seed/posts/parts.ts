import type { Remark } from './post'

/** Lists of unequal length give each post another company of sentences. */
export const turn = <Part>(parts: readonly Part[], index: number): Part =>
  parts[index % parts.length]!

/** Somebody asks under a post, and its author answers. */
export function asked(
  by: string,
  readers: readonly string[],
  questions: readonly (readonly [question: string, answer?: string])[],
  index: number,
): Remark[] {
  if (index % 3 === 2) return []
  const [question, answer] = turn(questions, index)
  const others = readers.filter((handle) => handle !== by)
  return [[turn(others, index * 7 + 3), question, answer ? [[by, answer]] : []]]
}
