import { writePercent } from '../../../core/texts/I18n'
import { describeMotion } from '../../../things/kits/motor/describeMotor'
import { toPlace } from '../../../things/kits/motor/drive'
import { motorTimers } from '../../../things/kits/motor/motorTimers'
import { HBKN_M8_PROTOCOL, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { relayDrive } from '../../../things/kits/relay/relayDrive'
import { channelTimers } from '../../../things/kits/timers'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params, TimerTemplate } from '../../../things/templates/template'

/** The action while it is edited. */
interface MotorTimer {
  /** 1 opens, 2 closes. */
  motorTurn: number
  location: number
  /** The motor opens or closes, rather than moving to `location`. */
  isSwitchOperate: boolean
}
const [opens, closes] = [1, 2]

/** A timer's action for a motor: it opens, closes or moves to a position. 0 is the position "closed". */
export const SwitchAndSliderOperation = {
  parse: ({ motorTurn, location }: Params) => ({
    motorTurn: Number(motorTurn ?? opens),
    location: toPlace(location) ?? 0,
    isSwitchOperate: toPlace(location) === undefined || (!toPlace(location) && motorTurn !== undefined),
    filter: isMotorAction,
    turnOn: (timer: MotorTimer) => void Object.assign(timer, { isSwitchOperate: true, motorTurn: opens }),
    turnOff: (timer: MotorTimer) => void Object.assign(timer, { isSwitchOperate: true, motorTurn: closes }),
    operateSliderSwitch: (timer: MotorTimer, place: number) =>
      void Object.assign(timer, { isSwitchOperate: false, location: place }),
    toTimerDo: (timer: MotorTimer): Params =>
      timer.isSwitchOperate ? { motorTurn: timer.motorTurn } : { location: timer.location },
  }),
}
function isMotorAction(action: Params): boolean {
  return 'motorTurn' in action || 'location' in action
}

const { parse } = SwitchAndSliderOperation
const readMotion = (motorTurn: number) => (motorTurn === opens ? 'open' : 'close')
const asMotor = motorTimers({
  first: { motorTurn: opens },
  parse,
  /** Says what the motor does. The action is a stored one, or one that is being edited. */
  describe(action) {
    const timer = 'isSwitchOperate' in action ? (action as MotorTimer) : parse(action)
    return timer.isSwitchOperate ? describeMotion(readMotion(timer.motorTurn)) : writePercent(timer.location)
  },
  read: ({ isSwitchOperate, motorTurn, location }) =>
    isSwitchOperate ? { motion: readMotion(motorTurn) } : { place: location },
  write(timer, { motion, place }) {
    if (motion) (motion === 'open' ? timer.turnOn : timer.turnOff)(timer)
    else timer.operateSliderSwitch(timer, place!)
  },
  getPlace: () => ({}),
})

/**
 * Chooses timers for a motor or for channels: a stored timer stays as it was made, a new one fits the relay's current
 * work.
 */
const chooseTimers = (action: Params | undefined, thing: Thing): TimerTemplate => {
  const isMotor = action ? isMotorAction(action) : stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE === WorkMode.asMotor
  return isMotor ? asMotor : channelTimers
}

/** What a new timer proposes: to close a motor that is open. */
const getFirst = (thing: Thing): Params | undefined =>
  chooseTimers(undefined, thing) === asMotor && relayDrive.place!.read!(thing) ? { motorTurn: closes } : undefined

/** Timers for the channels, or for the motor if the relay drives one. */
export const relayTimers: TimerTemplate = {
  ...channelTimers,
  operation(stored, thing) {
    const action = stored ?? getFirst(thing)
    return chooseTimers(action, thing).operation!(action, thing)
  },
  startOperation: (action, thing) => chooseTimers(action, thing).startOperation!(action, thing),
  endOperation: (action, thing) => chooseTimers(action, thing).endOperation!(action, thing),
  operationComponent: (operation, thing) => chooseTimers(operation, thing).operationComponent!(operation, thing),
  listItemDescription: (action, thing) => chooseTimers(action, thing).listItemDescription!(action, thing),
  timerScreenDescription: (action, thing) => chooseTimers(action, thing).timerScreenDescription!(action, thing),
}
