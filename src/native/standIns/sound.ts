import { simulated } from './simulator'

const panel = simulated('Sound') as { tell(state: object): void }

/** The panel shows how the phone sounds. */
export const tellLoudspeaker = (speakerOn: boolean, isLoud: boolean): void => panel.tell({ speakerOn, isLoud })

const nextLook = 250
const streams = new Set<MediaStream>()
let timer: ReturnType<typeof setInterval> | undefined
let last = 'closed'
function look(): void {
  for (const stream of streams)
    if (stream.getTracks().every(({ readyState }) => readyState === 'ended')) streams.delete(stream)
  const isOpen = [...streams].some((stream) => stream.getTracks().some(({ enabled }) => enabled))
  const microphone = !streams.size ? 'closed' : isOpen ? 'open' : 'silent'
  if (microphone !== last) panel.tell({ microphone })
  last = microphone
  if (streams.size) return
  clearInterval(timer)
  timer = undefined
}
/** A page can't hear that its own microphone was closed: the panel is told by looking again and again. */
export function followMicrophone(stream: MediaStream): MediaStream {
  streams.add(stream)
  timer ??= setInterval(look, nextLook)
  return stream
}
