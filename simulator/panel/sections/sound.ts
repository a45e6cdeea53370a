import { button, make, row, type Run, type Section } from '../section'

/** Samples a second, and samples that the phone gets at once. */
const rate = 44_100
const size = 1024
/** The notes of the tune, in Hz. */
const melody = [440, 523, 659, 880, 784, 659, 523, 587]
/** Computes the sample of a tune at this time: a drum twice a second, and a melody over it. */
function getSample(time: number): number {
  const beat = (time * 2) % 1
  const drum = Math.sin(2 * Math.PI * 65 * time) * Math.exp(-12 * beat)
  const note = melody[Math.floor(time * 4) % melody.length]!
  const voice = Math.sin(2 * Math.PI * note * time) * Math.exp(-4 * ((time * 4) % 1))
  return Math.round(32_767 * (0.6 * drum + 0.3 * voice))
}
let tuneTimer: ReturnType<typeof setInterval> | undefined
/** Starts or stops the tune that the phone hears. */
function toggleTune(run: Run, host: string | undefined): void {
  const isPlaying = Boolean(tuneTimer)
  clearInterval(tuneTimer)
  tuneTimer = undefined
  if (isPlaying) return
  let time = 0
  tuneTimer = setInterval(() => {
    const payload = Array.from({ length: size }, (_, index) => getSample(time + index / rate))
    time += 0.1
    void run('native', { event: 'onPcmSamples', payload, host })
  }, 100)
}

/** Sets how loud the phone's surroundings are, as a browser may have no microphone. */
const section: Section = {
  title: 'Sound',
  order: 4.7,
  draw(_state, run, phones) {
    const report = ({ currentTarget }: Event) => {
      const payload = Number((currentTarget as HTMLInputElement).value)
      return run('native', { event: 'onNoiseLevel', payload, host: phones.current.host })
    }
    const slider = make('input', { type: 'range', label: 'Level', min: '30', max: '110', oninput: report })
    const turn = () => {
      toggleTune(run, phones.current.host)
      return run('state')
    }
    return [row('30 to 110 dB', slider), row('A tune', button(tuneTimer ? 'Stop' : 'Play', turn, Boolean(tuneTimer)))]
  },
}
export default section
