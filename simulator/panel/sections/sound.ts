import { make, row, type Section } from '../section'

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
    return [row('30 to 110 dB', slider)]
  },
}
export default section
