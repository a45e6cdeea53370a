import { observer } from 'mobx-react-lite'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { lookUp, readNumber } from '../../../core/util/outside'
import { writeReading } from '../../../core/util/words'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Hand, Power, ThermometerSun } from '../../../ui/icons'
import { StatusAndRoomTemperature } from '../measuringCard'
import { formatTemp } from './model'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'

// The valve's state in words, for its card and pages.

/** Says whether the valve heats, or "--" before its first report. */
export function getStatusText(thing?: Thing): string {
  const workState = thing && stateOf(thing, THERMOSTAT_7017_PROTOCOL)?.workState
  if (workState === undefined) return thing ? '--' : ''
  return I18n.t(workState === '0' ? 'INSULATION' : 'HEATING')
}

const modes: Record<string, { text: TextKey; icon: typeof Hand }> = {
  '0': { text: 'manual', icon: Hand },
  '1': { text: 'MODE_OFF', icon: Power },
  '2': { text: 'program_mode', icon: ThermometerSun },
}
/** The modes in the order in which the user sees them. */
export const workModes = ['0', '2', '1'] as const
export function getWorkModeText(mode?: unknown): string {
  const known = lookUp(modes, mode)
  return known ? I18n.t(known.text) : ''
}
export const getWorkModeIconSource = (mode?: unknown): typeof Hand => (lookUp(modes, mode) ?? modes['0']!).icon

/** "21.5 ℃", or "--" without one. */
export function getTempText(tenths: unknown): string {
  const value = readNumber(tenths)
  return writeReading(value === undefined ? undefined : formatTemp(value), '℃')
}

export const isBatteryLow = (level?: number): boolean => level !== undefined && level < 30
export function getBatteryText(level?: number): string {
  if (level === undefined) return '--'
  return I18n.t(isBatteryLow(level) ? 'GEAR_LOW' : level >= 50 ? 'GEAR_HIGH' : 'GEAR_MIDDLE')
}

/** The last line of the valve's card: its status and the room's temperature. */
const CardBottom = observer(function CardBottom({ thing }: { thing: Thing }) {
  const temperature = stateOf(thing, THERMOSTAT_7017_PROTOCOL)?.temperature
  const value = temperature === undefined ? '--' : String(formatTemp(temperature))
  return <StatusAndRoomTemperature status={getStatusText(thing)} value={value} unit="℃" />
})
export const customCardBottom = (thing: Thing) => <CardBottom thing={thing} />
