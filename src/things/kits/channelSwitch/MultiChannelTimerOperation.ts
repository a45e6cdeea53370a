import { I18n } from '../../../core/texts/I18n'
import type { Params } from '../../templates/template'
import type { Channel } from './records'

/** The word for "No change" in timers. Scenes use another one. */
export const stay = 'stay'

/** The short text for a choice in a timer's editor. */
export const getTimerWord = (word: string): string =>
  I18n.t(word === 'on' ? 'ON' : word === 'off' ? 'OFF' : 'TIMER_KEEP')

/** The text for what a timer does with a channel. */
export const getSwitchValue = (word: string): string => I18n.t(word === 'on' ? 'ON' : word === 'off' ? 'OFF' : 'KEEP')

/** Whether the timer changes the channel. */
export const isChanged = (channel: Channel): boolean => channel.switch !== stay

interface Action {
  switches?: Channel[]
}

/** Reads a timer's stored action for several channels. The result can check itself, and be stored again. */
export const MultiChannelTimerOperation = {
  parse: ({ switches }: Params) => ({
    switches: switches as Channel[] | undefined,
    getSwitchValue,
    toTimerDo(this: Action): Params {
      return { switches: (this.switches ?? []).filter(isChanged) }
    },
    valid: (action: Action): boolean => Boolean(action.switches?.some(isChanged)),
  }),
}
