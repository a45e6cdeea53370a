import { button, make, row, type Run, type Section } from '../section'

const rate = 44_100
const size = 1024
const melody = [440, 523, 659, 880, 784, 659, 523, 587]
/** The sample of a tune at this time: a drum twice a second, and a melody over it. */
function play(time: number): number {
  const beat = (time * 2) % 1
  const drum = Math.sin(2 * Math.PI * 65 * time) * Math.exp(-12 * beat)
  const note = melody[Math.floor(time * 4) % melody.length]!
  const voice = Math.sin(2 * Math.PI * note * time) * Math.exp(-4 * ((time * 4) % 1))
  return Math.round(32_767 * (0.6 * drum + 0.3 * voice))
}
let tune: ReturnType<typeof setInterval> | undefined
/** Starts or stops the tune that the phone hears. */
function turnTune(run: Run, host: string | undefined): void {
  const isPlaying = Boolean(tune)
  clearInterval(tune)
  tune = undefined
  if (isPlaying) return
  let time = 0
  tune = setInterval(() => {
    const payload = Array.from({ length: size }, (_, index) => play(time + index / rate))
    time += 0.1
    void run('native', { event: 'onPcmSamples', payload, host })
  }, 100)
}

/** How loud the room is, for phones without a microphone; the app may still ask for one. */
const section: Section = {
  title: 'Sound',
  order: 4.7,
  draw(_state, run, phones) {
    const tell = ({ currentTarget }: Event) => {
      const payload = Number((currentTarget as HTMLInputElement).value)
      return run('native', { event: 'onNoiseLevel', payload, host: phones.current.host })
    }
    const slider = make('input', { type: 'range', label: 'Level', min: '30', max: '110', oninput: tell })
    const turn = () => {
      turnTune(run, phones.current.host)
      return run('state')
    }
    return [row('30 to 110 dB', slider), row('A tune', button(tune ? 'Stop' : 'Play', turn, Boolean(tune)))]
  },
}
export default section
