import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'

/** A value of a setting: the robot's number for it, and its name. */
interface Choice {
  id: number
  name: TextKey | (() => string)
}
export const voices: readonly Choice[] = [
  { id: 0, name: 'SWEEPING_ROBOT_MODE_NORMAL' },
  { id: 1, name: 'SWEEPING_ROBOT_MODE_QUIET' },
  { id: 2, name: 'SWEEPING_ROBOT_MODE_LOW' },
]
export const colors: readonly Choice[] = [
  { id: 0, name: 'SWEEPING_ROBOT_MODE_DARK' },
  { id: 1, name: 'SWEEPING_ROBOT_MODE_LIGHT' },
]
/** 100, 30 or 70 minutes: the robot's numbers for them aren't in order. */
export const rechargeTimes: readonly Choice[] = [100, 30, 70].map((minutes, id) => ({
  id,
  name: () => writeLength(60 * minutes),
}))
/** Creates a function that names a setting's value. Unknown values get the name `other`. */
const describe =
  (choices: readonly Choice[], other?: Choice['name']) =>
  (value: number | undefined): string => {
    if (value === undefined) return '--'
    const name = choices.find(({ id }) => id === value)?.name ?? other
    if (typeof name === 'function') return name()
    return name ? I18n.t(name) : ''
  }
export const getVoiceStr = describe(voices, voices[0]!.name)
export const getColorStr = describe(colors)
export const getRechargeStr = describe(rechargeTimes, rechargeTimes[0]!.name)
