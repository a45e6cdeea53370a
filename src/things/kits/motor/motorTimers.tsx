import { laterView } from '../../templates/later'
import type { Thing } from '../../model/Thing'
import type { Params, TimerTemplate } from '../../templates/template'
import type { MotorAction } from './describeMotor'
import type { PlaceChoice } from './MotorActionEditor'

export interface MotorTimers {
  /** What a new timer does. */
  first: Params
  /** Its record, as the editors change it. */
  parse(action: Params): Params
  describe(action: Params, thing: Thing): string
  read(operation: any): MotorAction
  write(operation: any, action: MotorAction): void
  /** Absent for types that only know their ends. */
  getPlace?(thing: Thing): PlaceChoice | undefined
  /** Further things that it does then, by their key. */
  inside?: { isChosen(operation: any): boolean; choose(operation: any): void; when(thing: Thing): boolean }
}

const Editor = laterView(async () => (await import('./MotorTimerEditor')).MotorTimerEditor)

/** The timers of whatever a motor opens: one editor for all of them, with each type's own words for the device. */
export function motorTimers(type: MotorTimers): TimerTemplate {
  const operation = (action: Params = type.first) => type.parse(action)
  return {
    operation,
    startOperation: operation,
    endOperation: operation,
    operationComponent: (edited, thing) => <Editor {...{ type, thing }} operation={edited} />,
    listItemDescription: type.describe,
    timerScreenDescription: type.describe,
    outletAble: false,
  }
}
