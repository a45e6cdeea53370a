import { I18n, type TextKey } from '../../../core/texts/I18n'

interface Choice {
  id: number
  name: TextKey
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
/** Its own numbers don't rise with the time. */
export const rechargeTimes: readonly Choice[] = [
  { id: 0, name: 'ROBOT_RECHARGE_LONG' },
  { id: 1, name: 'ROBOT_RECHARGE_SHORT' },
  { id: 2, name: 'ROBOT_RECHARGE_MIDDLE' },
]
const describe =
  (choices: readonly Choice[], other?: TextKey) =>
  (value: number | undefined): string => {
    if (value === undefined) return '--'
    const name = choices.find(({ id }) => id === value)?.name ?? other
    return name ? I18n.t(name) : ''
  }
export const getVoiceStr = describe(voices, voices[0]!.name)
export const getColorStr = describe(colors)
export const getRechargeStr = describe(rechargeTimes, rechargeTimes[0]!.name)
