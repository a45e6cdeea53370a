import { runInAction } from 'mobx'
import { toNumber } from '../../../core/util/outside'
import { commandThing } from '../../command/commandThing'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { GroupEntity } from '../../model/GroupEntity'
import type { Thing } from '../../model/Thing'
import { stateOf } from '../../protocol/stateOf'
import { Movement, MOTOR_PROTOCOL } from './MOTOR_PROTOCOL'

/** What a command says for "open", "pause" or "close". */
type Value = string | number

/** The commands of a type of motor: to open, stop and close, and to go to a position in percent. */
export interface Drive {
  /** The param that takes `values`. */
  key: string
  /** Paths of the commands on the device's own interface, for types that have one. */
  path?: string
  values: readonly [open: Value, pause: Value, close: Value]
  /** Reads the last command, for types whose state object isn't a `MOTOR_PROTOCOL`. */
  readLast?(thing: Thing): Value | undefined
  /** How to go to a position. Absent if the motor only knows its ends. */
  place?: {
    key: string
    path?: string
    /** The reported position; undefined before the motor's first report. */
    read?(thing: Thing): number | undefined
    /** 0 is open, as curtains count; doors are open at 100. */
    isForward?: boolean
  }
}
/** Reads a position in percent, also from text; undefined if it is invalid. */
export function toPlace(value: unknown): number | undefined {
  const place = toNumber(value, Number.NaN)
  return place >= 0 ? Math.min(Math.round(place), 100) : undefined
}

/** The device that holds the settings; of a group, its main device. */
export function settingsOwner(thing: Thing): Thing {
  const members = (thing as Partial<GroupEntity>).deviceList ?? []
  return members.find(({ deviceid }) => deviceid === thing.mainDeviceId) ?? members[0] ?? thing
}
/** The device whose state is shown; of a group, its main device while that can be reached. */
export function shownDevice(thing: Thing): Thing {
  const main = settingsOwner(thing)
  return DeviceHelper.isOnline(main) ? main : thing
}
/** The state object of a motor; undefined for types whose state has another class. */
export const motorOf = (thing: Thing): MOTOR_PROTOCOL | undefined => stateOf(shownDevice(thing), MOTOR_PROTOCOL)

/** The keys of a motor, and the commands that they send. */
export const motions = ['open', 'pause', 'close'] as const
export type Motion = (typeof motions)[number]

/** What the motor does once it has accepted a press. */
const movementAfter = { open: Movement.opens, pause: Movement.none, close: Movement.closes }

/** Sends the command to open, stop or close, and shows that the motor is moving. */
export async function moveMotor(thing: Thing, { key, path, values }: Drive, motion: Motion): Promise<boolean> {
  const motor = motorOf(thing)
  const isLast = motor?.countPress()
  if (motion === 'pause') motor?.setMovement(Movement.stops)
  const isDone = await commandThing(thing, { [key]: values[motions.indexOf(motion)]! }, { path })
  if (isLast?.() === false) return isDone
  motor?.setMovement(isDone ? movementAfter[motion] : Movement.none)
  if (isDone && motion === 'pause') motor?.initSliderValue()
  return isDone
}

/** Sends a motor to a position. The drawing follows the motor's reports, so that nothing looks open before it is. */
export async function moveTo(thing: Thing, { place }: Drive, value: number): Promise<boolean> {
  const { key, path } = place!
  const motor = motorOf(thing)
  const isLast = motor?.countPress()
  runInAction(() => motor && (motor.sliderValue = value))
  const isDone = await commandThing(thing, { [key]: value }, { path, merge: !motor })
  if (isLast?.() === false) return isDone
  motor?.setMovement(isDone ? Movement.goes : Movement.none, value)
  if (!isDone) motor?.initSliderValue()
  return isDone
}
