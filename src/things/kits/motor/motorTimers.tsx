import { laterView } from '../../templates/later'
import type { Thing } from '../../model/Thing'
import type { AnyTimerOperation, Params, TimerTemplate } from '../../templates/template'
import type { MotorAction } from './describeMotor'
import type { PlaceChoice } from './MotorActionEditor'

/** How the timers of one type of motor store and describe their actions. */
export interface MotorTimers<O> {
  /** What a new timer does. */
  first: Params
  /** Turns a stored action into the object that the editor changes. */
  parse(action: Params): O
  describe(action: Params, thing: Thing): string
  read(operation: O): MotorAction
  write(operation: O, action: MotorAction): void
  /** Absent for types that only know their ends. */
  getPlace?(thing: Thing): PlaceChoice | undefined
  /** The additional choice "Tilt inwards", for doors that can do that. */
  inside?: { isChosen(operation: O): boolean; choose(operation: O): void; when(thing: Thing): boolean }
}

const Editor = laterView(async () => (await import('./MotorTimerEditor')).MotorTimerEditor)

/** Creates the timer template of a type with a motor. All types share one editor. */
export function motorTimers<O extends AnyTimerOperation>(type: MotorTimers<O>): TimerTemplate<O> {
  const operation = (action: Params = type.first): O => ({
    turnOn: (edited: O) => type.write(edited, { motion: 'open' }),
    turnOff: (edited: O) => type.write(edited, { motion: 'close' }),
    ...type.parse(action),
  })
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
