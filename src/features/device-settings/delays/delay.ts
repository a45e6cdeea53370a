import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'

export interface Delay {
  /** From 255 on it is meant for all channels. */
  outlet: number
  minutes: number
  isOn: boolean
}
export const longestDelay = 255
const allChannels = 255

/** "Off in 5 min"; of several channels it names the one that is meant. */
export function describeDelay({ outlet, minutes, isOn }: Delay, outletName: string): string {
  const time = writeLength(minutes * 60)
  const isAll = outlet >= allChannels
  const sentence = I18n.t(isAll ? 'BEL_DELAY_ALL_CHANNEL_SHOW_TEXT' : 'BEL_DELAY_CHANNEL_SHOW_TEXT')
    .replace('%s1', () => time) // a name may hold signs that have a meaning in patterns
    .replace('%s2', () => (outlet ? outletName : ''))
    .trim()
  return `${sentence} ${I18n.t(isOn ? 'DELAY_ON' : 'DELAY_OFF')}`
}
