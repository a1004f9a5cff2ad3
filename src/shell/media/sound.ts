import { readonly, shallowReactive } from 'vue'
import { ShellError } from '../errors'
import { showableUrl } from '../files'

const state = shallowReactive({ name: '', isPlaying: false })
let player: HTMLAudioElement | undefined
/** The name of the recording that the player holds. */
let held = ''

/** What plays, or was paused, by the name that its caller gave it. */
export const soundState = readonly(state)

/** Plays a recording in place of the one before it. One that was paused goes on. */
export async function playSound(name: string, path: string | Promise<string>): Promise<void> {
  const audio = (player ??= makePlayer())
  if (held !== name) audio.pause()
  Object.assign(state, { name, isPlaying: true })
  const isWanted = () => state.name === name && state.isPlaying
  try {
    if (held !== name) {
      const url = await showableUrl(await path)
      if (!isWanted()) return
      audio.src = url
      held = name
    }
    await audio.play()
  } catch (cause) {
    if (!isWanted()) return
    stopSound()
    throw new ShellError('playSound:fail', '播放失败，请检查网络后重试', { cause })
  }
}

export function pauseSound(): void {
  state.isPlaying = false
  player?.pause()
}

/** The next time, it plays from its beginning. */
export function stopSound(): void {
  pauseSound()
  state.name = held = ''
}

/** To be called in a tap: iPhones let a player begin later only if it was loaded in one. */
function makePlayer(): HTMLAudioElement {
  const audio = new Audio()
  audio.load()
  audio.addEventListener('ended', stopSound)
  // The phone pauses it too, for a call.
  audio.addEventListener('pause', () => {
    if (held === state.name && audio.paused) state.isPlaying = false
  })
  return audio
}
