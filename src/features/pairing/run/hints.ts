import type { TextKey } from '../../../core/texts/I18n'

/** Hints for the user during a pairing, a new one each minute. */
const hints = {
  /** While the phone looks for a device. */
  search: ['PAIR_HINT_BLINKS', 'PAIR_HINT_NEAR', 'PAIR_HINT_BAND', 'PAIR_HINT_POWER', 'PAIR_HINT_LAST'],
  /** While a device is set up: pressing its button would undo that. */
  setup: ['PAIR_HINT_STAY', 'PAIR_HINT_NEAR', 'PAIR_HINT_BAND', 'PAIR_HINT_STAY', 'PAIR_HINT_LAST'],
} as const satisfies Record<string, readonly TextKey[]>
export type HintKind = keyof typeof hints

const secondsPerHint = 60
/** Seconds in which devices usually join the home Wi-Fi. */
export const joiningTime = 40

/** The hint that is due at this second; undefined while the last one stays. `seconds`: length of the countdown. */
export function getPairingText(secondsLeft: number, seconds: number, kind: HintKind = 'search'): TextKey | undefined {
  const elapsed = seconds - secondsLeft
  return elapsed % secondsPerHint === 0 ? hints[kind][elapsed / secondsPerHint] : undefined
}
