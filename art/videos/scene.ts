import type { Layer } from './sound'

interface Stage {
  width: number
  height: number
}

export const portrait: Stage = { width: 450, height: 800 }
export const landscape: Stage = { width: 800, height: 450 }

/** A short film that begins again where it ends. */
export interface Scene {
  /** What is seen, for whoever writes about it. */
  about: string
  stage: Stage
  seconds: number
  /** The place in the loop that shows it best: there the film begins, and so does its poster. */
  start: number
  /** The picture at a place in the loop, from 0 to 1. */
  draw: (loop: number) => string
  /** Silent when left out. */
  sound?: Layer[]
}
