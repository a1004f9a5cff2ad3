import { openSocket } from '@/shell/socket'
import { cloudAddress } from './calls'
import { ping, pong, type LiveAnswer, type LiveStart } from './protocol'

const openPatience = 10_000
const patience = 4000
/** Without a word from the cloud, until it is asked for one. */
const longestSilence = 5000

export interface Line {
  /** Finds out within seconds whether the connection still lives. */
  check(): void
  hangUp(): void
  /** Resolves when the connection has ended, however that came. */
  ended: Promise<void>
}

/** Opens a live connection, which can die without a word. */
export function openLine(start: () => LiveStart, onAnswer: (answer: LiveAnswer) => void): Line {
  let resolveEnd: () => void
  const ended = new Promise<void>((resolve) => (resolveEnd = resolve))

  const socket = openSocket(cloudAddress('live'), {
    onOpen: () => socket.send(JSON.stringify(start())),
    onMessage(text) {
      wait(check, longestSilence)
      if (text === ping) socket.send(pong)
      else if (text !== pong) onAnswer(JSON.parse(text) as LiveAnswer)
    },
    onClose: hangUp,
  })
  let timer = setTimeout(hangUp, openPatience)

  function wait(step: () => void, length: number): void {
    clearTimeout(timer)
    timer = setTimeout(step, length)
  }

  function check(): void {
    socket.send(ping)
    wait(hangUp, patience)
  }

  function hangUp(): void {
    clearTimeout(timer)
    socket.close('hung up')
    resolveEnd()
  }

  return { check, hangUp, ended }
}
