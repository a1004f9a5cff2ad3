const patience = 4000
const openPatience = 10_000
const rest = 5000

/** Tells when a connection has died without a word. It is heard at least once between two beats, or it is dead. */
export function startPulse(ping: () => void, onSilence: () => void) {
  let timer = setTimeout(onSilence, openPatience)
  const next = (step: () => void, wait: number) => {
    clearTimeout(timer)
    timer = setTimeout(step, wait)
  }
  const beat = () => {
    ping()
    next(onSilence, patience)
  }
  return {
    beat,
    heard: () => next(beat, rest),
    stop: () => clearTimeout(timer),
  }
}
