import { I18n } from '../../../core/texts/I18n'
import { twoDigits } from '../../../core/util/digits'
import { writeReading } from '../../../core/util/words'
import { findNearest, openWheels } from '../../../things/kits/pickers/openWheels'
import type { Slot } from './dayProgram'

/** From 5 to 35 degrees, in steps that are even in the unit that is shown. */
const targets = {
  c: Array.from({ length: 61 }, (_, row) => 50 + 5 * row),
  f: Array.from({ length: 55 }, (_, row) => Math.round((9 + row) / 0.18)),
}
/** Writes a target, which is in tenths of a degree Celsius. */
export const formatTarget = (target: number, isFahrenheit = false): string =>
  isFahrenheit ? writeReading(Math.round(0.18 * target + 32), '℉') : writeReading((target / 10).toFixed(1), '℃')

/**
 * The target to save, in tenths of a degree Celsius. One between two rows of the wheel stays as it is unless the user
 * turns the wheel; one beyond its ends becomes the shown row.
 */
export function readTarget(choices: readonly number[], row: number, target: number): number {
  const isBetween = target > choices[0]! && target < choices.at(-1)!
  return isBetween && row === findNearest(choices, target) ? target : choices[row]!
}

/** Rows of the wheels for a time: "00" to "23", and "00" to "59". */
export const hours = Array.from({ length: 24 }, (_, hour) => twoDigits(hour))
export const minutes = Array.from({ length: 60 }, (_, minute) => twoDigits(minute))

interface Options {
  title: string
  point: Slot
  isFahrenheit?: boolean | undefined
  /** A new time: it can be saved without a change. */
  isNew?: boolean
  /** Returns true once the time is saved. */
  submit(point: Slot): Promise<boolean> | boolean
}

/** Opens wheels for a time and the target that holds from then on. */
export function openPointPicker({ title, point, isFahrenheit = false, isNew, submit }: Options): void {
  const choices = targets[isFahrenheit ? 'f' : 'c']
  const [hour, minute] = [Math.floor(point.start / 60), point.start % 60]
  const nearest = findNearest(choices, point.target)
  openWheels({
    title,
    isNew,
    isClock: true,
    wheels: [
      { rows: hours, at: hour, name: I18n.t('HOURS'), isRound: true },
      { rows: minutes, at: minute, name: I18n.t('MINUTES'), isRound: true },
      {
        rows: choices.map((target) => formatTarget(target, isFahrenheit)),
        at: nearest,
        name: I18n.t('Temperature'),
        width: 1.4,
      },
    ],
    submit: ([hours = hour, minutes = minute, row = nearest]) =>
      submit({ start: 60 * hours + minutes, target: readTarget(choices, row, point.target) }),
  })
}
