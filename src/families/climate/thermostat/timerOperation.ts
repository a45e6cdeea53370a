import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Params } from '../../../things/templates/template'

/** What a timer does: power, a way of working or both, or the child lock alone. */
export interface ProgramMode {
  power?: string
  workMode?: number
  childLock?: string
}
interface Operation extends ProgramMode {
  powerOn(operation: ProgramMode, value: string): void
  modeOn(operation: ProgramMode, value: number): void
  childLockOn(operation: ProgramMode, value: string): void
  toTimerDo(operation: ProgramMode): Params | undefined
}

function toTimerDo({ power, workMode, childLock }: ProgramMode): Params | undefined {
  if (power || workMode !== undefined) return { ...(power && { power }), ...(workMode !== undefined && { workMode }) }
  return childLock ? { childLock } : undefined
}

export const ProgramModeOperation = {
  parse: ({ power, workMode, childLock }: ProgramMode, toAction = toTimerDo): Operation => ({
    power,
    workMode,
    childLock,
    powerOn: (operation, value) => void Object.assign(operation, { power: value, childLock: undefined }),
    modeOn: (operation, value) => void Object.assign(operation, { workMode: value, childLock: undefined }),
    childLockOn: (operation, value) =>
      void Object.assign(operation, { power: undefined, workMode: undefined, childLock: value }),
    toTimerDo: toAction,
  }),
}

export const modeNames: readonly TextKey[] = ['MANUAL_MODEL', 'THERMOSTAT_ECONOMICAL', 'program_mode']

export function getOperationDes({ power, workMode, childLock }: ProgramMode): string {
  const on = I18n.t('POWER_ON_STATE_ITEM_ON')
  const say = (word: string, what: TextKey) =>
    `${word === 'on' ? on : I18n.t('POWER_ON_STATE_ITEM_OFF')} ${I18n.t(what)}`
  if (childLock) return say(childLock, 'CHILD_LOCK')
  const mode = workMode === undefined ? undefined : modeNames[workMode]
  return [power && say(power, 'ALL_DEVICE_LIST_SWITCH'), mode && say('on', mode)].filter(Boolean).join(',')
}
