import { I18n, type TextKey } from '../../../core/texts/I18n'
import { readNumber } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'

/** What a timer does: power, a way of working or both, or the child lock alone. */
export interface ProgramMode {
  power?: string
  workMode?: number
  childLock?: string
}
/** A timer's action while it is edited, with the functions that change it. */
interface Operation extends ProgramMode {
  /** The power is that of a new timer, and the user hasn't chosen it. Choosing a mode removes it. */
  isPowerProposed?: boolean
  powerOn(operation: ProgramMode, value: string | undefined): void
  modeOn(operation: Operation, value: number | undefined): void
  /** Sets the child lock, on or off, and drops all else. */
  childLockOn(operation: ProgramMode, value: string): void
  /** Whether the user has set anything. */
  valid(operation: ProgramMode): boolean
  toTimerDo(operation: ProgramMode): Params
}

function toTimerDo({ power, workMode, childLock }: ProgramMode): Params {
  if (power || workMode !== undefined) return { ...(power && { power }), ...(workMode !== undefined && { workMode }) }
  return childLock ? { childLock } : {}
}

/** Reads what a timer does with a thermostat behind a hub; `toAction` turns it back. */
export const ProgramModeOperation = {
  parse: ({ power, workMode, childLock }: ProgramMode, toAction = toTimerDo): Operation => ({
    power,
    workMode: readNumber(workMode),
    childLock,
    powerOn: (operation, value) =>
      void Object.assign(operation, { power: value, childLock: undefined, isPowerProposed: false }),
    modeOn(operation, value) {
      if (operation.isPowerProposed) operation.powerOn(operation, undefined)
      Object.assign(operation, { workMode: value, childLock: undefined })
    },
    childLockOn: (operation, value) =>
      void Object.assign(operation, { power: undefined, workMode: undefined, childLock: value }),
    valid: (operation) => Object.keys(toAction(operation)).length > 0,
    toTimerDo: toAction,
  }),
}

/** The names of the modes, by the device's numbers from 0. */
export const modeNames: readonly TextKey[] = ['MANUAL_MODEL', 'THERMOSTAT_ECONOMICAL', 'program_mode']

const powerAndModeNames = {
  on: ['THERMOSTAT_ON_MANUAL', 'THERMOSTAT_ON_SAVING', 'THERMOSTAT_ON_SCHEDULE'],
  off: ['THERMOSTAT_OFF_MANUAL', 'THERMOSTAT_OFF_SAVING', 'THERMOSTAT_OFF_SCHEDULE'],
} as const satisfies Record<string, readonly TextKey[]>

/** "On, manual", "By schedule", "Child lock off" */
export function getOperationDes({ power, workMode, childLock }: ProgramMode): string {
  if (childLock) return I18n.t(childLock === 'on' ? 'THERMOSTAT_LOCK_ON' : 'THERMOSTAT_LOCK_OFF')
  const word = power === 'on' ? 'on' : 'off'
  const mode = workMode === undefined ? undefined : (power ? powerAndModeNames[word] : modeNames)[workMode]
  if (mode) return I18n.t(mode)
  return power ? I18n.t(word === 'on' ? 'ON' : 'OFF') : ''
}
