/*
 * Defines two timer formats for curtains on top of `motorTimers`: one stores only a position, the
 * other a command or a position. In both, `parse` and `read` lead from stored parameters to the
 * `MotorAction` of the editor, and `write` and `toTimerDo` lead back. They share a scale on which
 * 0 is open and 100 is closed.
 */
import { toPlace } from '../../../things/kits/motor/drive'
import { describeMotion, type MotorAction } from '../../../things/kits/motor/describeMotor'
import { motorTimers } from '../../../things/kits/motor/motorTimers'
import { describePlace } from '../../../things/kits/motor/place'
import type { Params } from '../../../things/templates/template'
import { getPlaceTip } from './placeTip'

interface PlaceTimer {
  openPercent: number
}
const [open, closed] = [0, 100]
/**
 * `pause` has no position of its own and maps to open, so that `write` finds a number for each
 * motion.
 */
const ends = { open, close: closed, pause: open }
/**
 * A position that is missing or can't be read becomes 50, the middle.
 */
const readPercent = ({ openPercent }: Params): number => toPlace(openPercent) ?? 50

const describeAction = ({ motion, place }: MotorAction): string =>
  motion ? describeMotion(motion) : describePlace(place, true)
/**
 * 0 reads as opening and 100 as closing, while 30 stays a position of 30.
 */
const readPlace = ({ openPercent: place }: PlaceTimer): MotorAction =>
  place === open ? { motion: 'open' } : place === closed ? { motion: 'close' } : { place }

/** Timers of these curtains have only positions. The end positions mean open and closed. */
export const placeTimers = motorTimers({
  first: { openPercent: open },
  parse: (action) => ({
    openPercent: readPercent(action),
    filter: (params: Params) => 'openPercent' in params,
    toTimerDo: ({ openPercent }: PlaceTimer): Params => ({ openPercent }),
  }),
  describe: (timer: PlaceTimer) => describeAction(readPlace({ openPercent: readPercent(timer) })),
  read: (timer) => readPlace(timer),
  // `place!` relies on the editor handing over either a motion or a position.
  write: (timer, { motion, place }) => void (timer.openPercent = motion ? ends[motion] : place!),
  getPlace: (thing) => ({ isForward: true, tip: getPlaceTip(thing) }),
})

interface MotionTimer {
  curtainAction?: string
  openPercent?: number
}
/**
 * A command wins over a position: `{ curtainAction: 'close' }` reads as closing, while `{
 * openPercent: 0 }` reads as opening through `readPlace`.
 */
const readTimer = ({ curtainAction, openPercent }: Params): MotorAction =>
  curtainAction
    ? { motion: curtainAction === 'open' ? 'open' : 'close' }
    : readPlace({ openPercent: readPercent({ openPercent }) })

/** Timers that open, close, or go to a position. Opening and closing also work before the end positions are set. */
export const motionTimers = motorTimers({
  first: { curtainAction: 'open' },
  parse: ({ curtainAction, openPercent }: Params) => ({
    curtainAction: curtainAction as string | undefined,
    openPercent: openPercent as number | undefined,
    filter: (params: Params) => 'openPercent' in params || 'curtainAction' in params,
    // Sends just one of the two parameters, the command if there is one.
    toTimerDo: (timer: MotionTimer): Params =>
      timer.curtainAction ? { curtainAction: timer.curtainAction } : { openPercent: readPercent(timer) },
  }),
  describe: (timer: MotionTimer) => describeAction(readTimer(timer)),
  read: readTimer,
  // Writes both fields, so that the one not chosen becomes undefined. An old `curtainAction` would
  // otherwise hide a newly chosen position in `readTimer`.
  write: (timer, { motion, place }) => void Object.assign(timer, { curtainAction: motion, openPercent: place }),
  getPlace: (thing) => ({ isForward: true, tip: getPlaceTip(thing) }),
})
