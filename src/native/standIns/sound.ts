import { simulated } from './simulator'

const panel = simulated('Sound') as { tell(state: object): void }

/** Shows on the simulator's panel how the phone plays sound. */
export const tellLoudspeaker = (speakerOn: boolean, isLoud: boolean): void => panel.tell({ speakerOn, isLoud })

const checkInterval = 250
const streams = new Set<MediaStream>()
let timer: ReturnType<typeof setInterval> | undefined
let lastState = 'closed'
/** Updates the panel if the microphone's state has changed. */
function checkMicrophone(): void {
  for (const stream of streams)
    if (stream.getTracks().every(({ readyState }) => readyState === 'ended')) streams.delete(stream)
  const isOpen = [...streams].some((stream) => stream.getTracks().some(({ enabled }) => enabled))
  const microphone = !streams.size ? 'closed' : isOpen ? 'open' : 'silent'
  if (microphone !== lastState) panel.tell({ microphone })
  lastState = microphone
  if (streams.size) return
  clearInterval(timer)
  timer = undefined
}
/** Shows on the panel whether this microphone is open. Checked by a timer, as there is no event for it. */
export function followMicrophone(stream: MediaStream): MediaStream {
  streams.add(stream)
  timer ??= setInterval(checkMicrophone, checkInterval)
  return stream
}
