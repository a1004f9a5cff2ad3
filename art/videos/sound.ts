import { between } from './motion'

/** One part of what is heard; it adds itself to a loop that has no seam. */
export type Layer = (samples: Float32Array) => void

/** Samples a second. */
export const rate = 48_000

interface Hiss {
  /** Only what lies between these pitches (Hz) is heard. */
  low: number
  high: number
  volume: number
  /** How loud it is at a place in the loop, from 0 to 1. */
  level?: (loop: number) => number
}

/** Rain, fire, wheels, a crowd: noise, of which a part is heard. */
export function hiss({ low, high, volume, level = () => 1 }: Hiss): Layer {
  return (samples) => {
    let [deep, dull, state] = [0, 0, 1]
    const [deepStep, dullStep] = [low, high].map((pitch) => 1 - Math.exp((-2 * Math.PI * pitch) / rate)) as [
      number,
      number,
    ]
    // The first round only brings the filters to where the second one ends.
    for (let at = -samples.length; at < samples.length; at++) {
      if (at === 0) state = 1
      state = (Math.imul(state, 1664525) + 1013904223) | 0
      dull += (state / 2 ** 31 - dull) * dullStep
      deep += (dull - deep) * deepStep
      if (at >= 0) samples[at]! += (dull - deep) * volume * level(at / samples.length)
    }
  }
}

/** Adds a tone; what still sounds at the end goes on at the beginning. */
function add(samples: Float32Array, start: number, seconds: number, wave: (time: number) => number): void {
  const from = Math.round(start * samples.length)
  for (let at = 0; at < seconds * rate; at++) samples[(from + at) % samples.length]! += wave(at / rate)
}

interface Tune {
  /** Half tones above the root, evenly spread over the loop; "." is a rest. */
  notes: string
  /** Pitch of the note 0 (Hz). */
  root: number
  volume: number
  /** Seconds that a string rings. */
  ring?: number
}

const pitchOf = (root: number, note: string) => root * 2 ** (Number(note) / 12)

/** Plucked strings. */
export function strings({ notes, root, volume, ring = 1.6 }: Tune): Layer {
  return (samples) =>
    notes.split(' ').forEach((note, index, { length }) => {
      if (note === '.') return
      const turn = 2 * Math.PI * pitchOf(root, note)
      add(samples, index / length, ring, (time) => {
        const fades = Math.exp((-5 * time) / ring) * Math.min(1, time * 400)
        const overtones =
          Math.sin(2 * turn * time) * 0.4 * Math.exp(-4 * time) +
          Math.sin(3 * turn * time) * 0.2 * Math.exp(-9 * time)
        return (Math.sin(turn * time) + overtones) * fades * volume
      })
    })
}

interface Chords {
  /** Half tones above the root that sound together. */
  chords: string[]
  root: number
  volume: number
}

/** Soft chords that flow into one another. */
export function pad({ chords, root, volume }: Chords): Layer {
  return (samples) => {
    const seconds = samples.length / rate / chords.length
    chords.forEach((chord, index) => {
      for (const note of chord.split(' ')) {
        const turn = 2 * Math.PI * pitchOf(root, note)
        add(samples, index / chords.length, seconds * 1.3, (time) => {
          const swell = between(time, 0, seconds * 0.3) - between(time, seconds, seconds * 1.3)
          return (Math.sin(turn * time) + 0.5 * Math.sin(turn * 1.004 * time)) * swell * volume
        })
      }
    })
  }
}

interface Beat {
  /** Evenly spread over the loop; "x" is a hit, "-" a soft one. */
  hits: string
  pitch: number
  volume: number
  /** How much of a click goes with it, from 0 to 1. */
  click?: number
  /** Seconds. */
  length?: number
}

/** Anything that is struck: drums, shuttles, needles, rockets. */
export function beat({ hits, pitch, volume, click = 0.2, length = 0.25 }: Beat): Layer {
  return (samples) =>
    [...hits].forEach((hit, index) => {
      if (hit === '.') return
      const force = volume * (hit === 'x' ? 1 : 0.45)
      let noise = index + 1
      add(samples, index / hits.length, length, (time) => {
        noise = (Math.imul(noise, 1664525) + 1013904223) | 0
        const drop = pitch * time + pitch * 0.05 * (1 - Math.exp(-time * 30))
        const body = Math.sin(2 * Math.PI * drop) * Math.exp((-5 * time) / length)
        return (body + (noise / 2 ** 31) * click * Math.exp(-time * 90)) * force
      })
    })
}

/** The whole loop from a place in it, never louder than a quiet voice. */
export function play(layers: Layer[], seconds: number, start: number): Float32Array {
  const samples = new Float32Array(Math.round(seconds * rate))
  for (const layer of layers) layer(samples)
  const first = Math.round(start * samples.length)
  return samples.map((_, at) => Math.tanh(samples[(first + at) % samples.length]! * 1.5) * 0.5)
}
