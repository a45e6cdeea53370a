/*
 * Converts a door's timers between stored params, words and the choices in the timer editor.
 * `parse` makes an object with up to three values, the editor changes it in place, and `toTimerDo`
 * turns it into a command with one key. Since the command and the words rank the values alike,
 * through `isPlace` and `isInside`, an edit must write -1 over a value that would outrank the new
 * one.
 */
import { toNumber } from '../../../core/util/outside'
import { describeMotion } from '../../../things/kits/motor/describeMotor'
import { motorTimers } from '../../../things/kits/motor/motorTimers'
import { motorOf } from '../../../things/kits/motor/drive'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Params } from '../../../things/templates/template'
import { I18n, writePercent } from '../../../core/texts/I18n'

interface DoorTimer {
  /** 1 opens, 3 closes. */
  op?: number
  /** The position in percent. */
  per?: number
  /** 6 tilts a window. */
  dtype?: number
}
const [opens, closes] = [1, 3]
const inside = 6
/** Stands for a value that the timer doesn't set. */
const none = -1
/**
 * The fallback -1 lies outside 0 to 100, so an unset position fails, while 0 (closed) passes.
 */
const isPlace = (per: unknown): per is number => toNumber(per, none) >= 0 && toNumber(per, none) <= 100
/** Whether the timer tilts the window. */
const isInside = ({ per, dtype }: DoorTimer): boolean => !isPlace(per) && toNumber(dtype) === inside

/** Reads what a timer does. If it has several values, the position counts first, then the tilt, then the motion. */
export const RollingDoorTimerParse = {
  // The casts check nothing at run time, which is why the values are compared through `toNumber`.
  parse: ({ op, per, dtype }: Params) => ({
    op: op as number | undefined,
    per: per as number | undefined,
    dtype: dtype as number | undefined,
    filter: (params: Params) => ['op', 'per', 'dtype'].some((key) => key in params),
    toTimerDo(timer: DoorTimer): Params {
      if (isPlace(timer.per)) return { per: timer.per }
      return isInside(timer) ? { dtype: inside } : { op: timer.op }
    },
  }),
}

export const doorTimers = motorTimers({
  first: { op: opens },
  parse: RollingDoorTimerParse.parse,
  describe(timer: DoorTimer) {
    if (isPlace(timer.per)) return writePercent(timer.per)
    if (isInside(timer)) return I18n.t('IN_DOWN')
    return describeMotion(toNumber(timer.op) === opens ? 'open' : 'close')
  },
  read: ({ op, per }) =>
    isPlace(per) ? { place: toNumber(per) } : { motion: toNumber(op) === opens ? 'open' : 'close' },
  // With `{ place: 40 }` the timer gets `per` 40 and keeps its old `op`, which no longer counts.
  // With `{ motion: 'close' }` it gets `per` -1 and `op` 3, so `toTimerDo` gives `{ op: 3 }`.
  write: (timer, { motion, place = none }) =>
    void Object.assign(timer, { per: place, dtype: none, ...(motion && { op: motion === 'open' ? opens : closes }) }),
  getPlace: (thing) => (motorOf(thing)?.drive.place ? {} : undefined),
  inside: {
    when: (thing) => DeviceFunctionCreator.isSupportWindowOpenerInside(thing),
    isChosen: (timer) => isInside(timer),
    // The old `op` may stay, but `per` must go: a position left at 50 would win over the tilt.
    choose: (timer) => void Object.assign(timer, { per: none, dtype: inside }),
  },
})
