import { getSwitchValue, isChanged, stay } from '../../../things/kits/channelSwitch/MultiChannelTimerOperation'
import type { Channel } from '../../../things/kits/channelSwitch/records'
import type { Params } from '../../../things/templates/template'

interface SwitchAction {
  switches?: Channel[]
  lightSwitch?: string
}
interface MotorAction {
  lightSwitch?: string
  /** 0 to 100; absent: the curtain stays where it is. */
  percentageControl?: number
}

const isLit = ({ lightSwitch }: { lightSwitch?: string }): boolean => lightSwitch !== stay
export const isPosition = (value: number | undefined): value is number =>
  value !== undefined && value >= 0 && value <= 100

/** Editors change the operation that they are given. */
export const updateAction = <T extends object>(operation: T, values: Partial<T>): void =>
  void Object.assign(operation, values)

/** A timer for the channels and the ambient light. */
export const W6SwitchTimerOperation = {
  parse: ({ switches, lightSwitch }: Params) => ({
    switches: switches as Channel[] | undefined,
    lightSwitch: lightSwitch as string | undefined,
    getSwitchValue,
    toTimerDo(this: SwitchAction): Params {
      const changed = this.switches?.filter(isChanged) ?? []
      return { ...(changed.length && { switches: changed }), ...(isLit(this) && { lightSwitch: this.lightSwitch }) }
    },
    valid: (action: SwitchAction): boolean =>
      Boolean(action.switches?.length) && (action.switches!.some(isChanged) || isLit(action)),
  }),
}

/** A timer for the curtain that the switch drives in motor mode, and the ambient light. */
export const W6MotorModeOperation = {
  parse: ({ lightSwitch, percentageControl }: Params) => ({
    lightSwitch: lightSwitch as string | undefined,
    percentageControl: percentageControl as number | undefined,
    getSwitchValue,
    toTimerDo(this: MotorAction, { percentageControl: position }: MotorAction): Params {
      return {
        ...(isLit(this) && { lightSwitch: this.lightSwitch }),
        ...(isPosition(position) && { percentageControl: position }),
      }
    },
    valid: (action: MotorAction): boolean => isPosition(action.percentageControl) || isLit(action),
  }),
}
