/*
 * Turns the robot's numbers for fault, state and mode into translated texts. Each number is looked
 * up as a text key, and `translate` makes a failed lookup an empty string, which callers can test
 * or replace. `modes` also supplies the tiles of the robot's page, so an entry added here becomes
 * a tile there.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { BatteryMedium, CircleDot, Leaf, Sparkles, Square, Wind } from '../../../ui/icons'
import { poweredOff, type SWEEPING_ROBOT_PROTOCOL, working } from './protocol'

/** Messages for the robot's fault codes. */
const faults: readonly (TextKey | undefined)[] = [
  undefined,
  'SWEEPING_ROBOT_MODE_ERROR_FRAME',
  'SWEEPING_ROBOT_MODE_ERROR_SCROLL',
  'SWEEPING_ROBOT_MODE_ERROR_LEFT',
  'SWEEPING_ROBOT_MODE_ERROR_RIGHT',
  'SWEEPING_ROBOT_MODE_ERROR_ALL_WHEEL',
  'SWEEPING_ROBOT_MODE_ERROR_DUSK_BOX',
  'SWEEPING_ROBOT_MODE_ERROR_SENSOR',
  'SWEEPING_ROBOT_MODE_NO_POWER',
  'SWEEPING_ROBOT_MODE_ERROR_CANT_CHARGE',
]
/**
 * Numbers outside 0 to 2 have no key and end as an empty text.
 */
const states: Record<number, TextKey> = {
  0: 'SWEEPING_ROBOT_MODE_STANDBY',
  [working]: 'SWEEPING_ROBOT_MODE_WORKING',
  [poweredOff]: 'SWEEPING_ROBOT_MODE_POWER_OFF',
}
const translate = (key: TextKey | undefined): string => (key ? I18n.t(key) : '')

/** The fault as a sentence; empty for unknown codes. */
export const describeFault = ({ errorStatus }: SWEEPING_ROBOT_PROTOCOL): string =>
  translate(faults[Number(errorStatus)])
export const describeState = ({ status }: SWEEPING_ROBOT_PROTOCOL): string =>
  translate(status === undefined ? undefined : states[status])

/** The cleaning modes, by the robot's own numbers. */
export const modes = [
  { id: 1, text: 'auto', icon: Sparkles },
  { id: 2, text: 'SWEEPING_ROBOT_MODE_FIXED_POINT', icon: CircleDot },
  { id: 3, text: 'SWEEPING_ROBOT_MODE_FRAME', icon: Square },
  { id: 4, text: 'SWEEPING_ROBOT_MODE_POWER', icon: BatteryMedium },
  { id: 5, text: 'SWEEPING_ROBOT_MODE_STRONG', icon: Wind },
  { id: 6, text: 'SWEEPING_ROBOT_MODE_ENERGY', icon: Leaf },
] as const satisfies readonly { id: number; text: TextKey; icon: typeof Leaf }[]

/**
 * The pause needs a case of its own, because `modes` has no entry for 0. Mode 3 gives "Edges";
 * mode 9 isn't found and gives an empty text.
 */
export const describeMode = ({ mode }: SWEEPING_ROBOT_PROTOCOL): string =>
  translate(mode === 0 ? 'DEVICE_LIST_TRACK_PAUSE' : modes.find(({ id }) => id === mode)?.text)
