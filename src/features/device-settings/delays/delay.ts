import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'

/** A countdown, at whose end channels turn on or off. */
export interface Delay {
  /** 255 and more mean all channels. */
  outlet: number
  minutes: number
  isOn: boolean
}
/** In minutes. */
export const maxDelay = 255
const allChannels = 255

/** “Off in 5 min”, with the channel's name unless it is the first one. */
export function describeDelay({ outlet, minutes, isOn }: Delay, outletName: string): string {
  const time = writeLength(minutes * 60)
  if (!outlet) return I18n.t(isOn ? 'DELAY_ON' : 'DELAY_OFF', { time })
  const name = outlet >= allChannels ? I18n.t('DELAY_ALL_CHANNELS') : outletName
  return I18n.t(isOn ? 'DELAY_CHANNEL_ON' : 'DELAY_CHANNEL_OFF', { name, time })
}
