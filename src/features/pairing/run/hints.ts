import { PairTask } from '../../../connectivity/pairing/PairTask'
import type { TextKey } from '../../../core/texts/I18n'

/** What a user can do meanwhile; a new one each minute. */
const hints = {
  home: ['PAIR_HINT_BLINKS', 'PAIR_HINT_NEAR', 'PAIR_HINT_BAND', 'PAIR_HINT_POWER', 'PAIR_HINT_LAST'],
  hotspot: ['PAIR_HINT_STAY', 'PAIR_HINT_NEAR', 'PAIR_HINT_POWER', 'PAIR_HINT_BAND', 'PAIR_HINT_LAST'],
} as const satisfies Record<string, readonly TextKey[]>
export type HintKind = keyof typeof hints

const shownFor = 60
/** In which devices that hear the home Wi-Fi are on it, in seconds. */
export const joiningTime = 40

/** Nothing while the last hint stays. */
export function getPairingText(secondsLeft: number, kind: HintKind = 'home'): TextKey | undefined {
  const elapsed = PairTask.TOTAL_TIME - secondsLeft
  return elapsed % shownFor === 0 ? hints[kind][elapsed / shownFor] : undefined
}
