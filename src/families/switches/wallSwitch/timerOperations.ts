import { readNumber } from '../../../core/util/outside'
import { getSwitchValue, isChanged, stay } from '../../../things/kits/channelSwitch/MultiChannelTimerOperation'
import type { Channel } from '../../../things/kits/channelSwitch/records'
import type { Params } from '../../../things/templates/template'

interface SwitchAction {
  switches?: Channel[]
  lightSwitch?: string
}
interface MotorAction {
  /** The ambient light: "on", "off" or "stay". */
  lightSwitch?: string
  /** 0 to 100; absent: the curtain stays where it is. */
  percentageControl?: number
}

const changesLight = ({ lightSwitch }: { lightSwitch?: string }): boolean => lightSwitch !== stay
/** Whether a value is a position of the curtain, from 0 to 100. */
export const isPosition = (value: number | undefined): value is number =>
  value !== undefined && value >= 0 && value <= 100

/** Changes the operation itself, as a timer's editor expects. */
export const updateAction = <T extends object>(operation: T, values: Partial<T>): void =>
  void Object.assign(operation, values)

/** A timer for the channels and the ambient light. */
export const W6SwitchTimerOperation = {
  parse: ({ switches, lightSwitch }: Params) => ({
    switches: switches as Channel[] | undefined,
    lightSwitch: lightSwitch as string | undefined,
    getSwitchValue,
    /** The action as the timer stores it: without what stays as it is. */
    toTimerDo(this: SwitchAction): Params {
      const changed = this.switches?.filter(isChanged) ?? []
      return {
        ...(changed.length && { switches: changed }),
        ...(changesLight(this) && { lightSwitch: this.lightSwitch }),
      }
    },
    valid: (action: SwitchAction): boolean =>
      Boolean(action.switches?.length) && (action.switches!.some(isChanged) || changesLight(action)),
  }),
}

/** A timer for the curtain that the switch drives in motor mode, and the ambient light. */
export const W6MotorModeOperation = {
  parse: ({ lightSwitch, percentageControl }: Params) => ({
    lightSwitch: lightSwitch as string | undefined,
    percentageControl: readNumber(percentageControl), // other clients may have stored a text, or null
    getSwitchValue,
    toTimerDo(this: MotorAction, { percentageControl: position }: MotorAction): Params {
      return {
        ...(changesLight(this) && { lightSwitch: this.lightSwitch }),
        ...(isPosition(position) && { percentageControl: position }),
      }
    },
    valid: (action: MotorAction): boolean => isPosition(action.percentageControl) || changesLight(action),
  }),
}
