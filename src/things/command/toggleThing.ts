import { observable, runInAction } from 'mobx'
import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import { findAsked } from '../../connectivity/operator/presses'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { commandThing, type CommandOptions } from './commandThing'
import { getChannel } from './onItsWay'

/** On or off, as the user has asked while the device hasn't answered yet. Switches show it, and the next press reverses it. */
const wishes = observable.map<string, { isOn: boolean }>({}, { deep: false })
const getWishKey = (thing: Thing, outlet?: number): string => `${thing.deviceid}/${getChannel(thing, outlet) ?? 'all'}`
/**
 * What the user has just asked for, on or off; undefined once the device has answered. It can be observed, so switches show it.
 * `findAsked` names the last unanswered value of any param, but can't be observed.
 */
export const getAsked = (thing: Thing, outlet?: number): boolean | undefined =>
  wishes.get(getWishKey(thing, outlet))?.isOn

/** Sends a command, and lets these channels be shown as on or off meanwhile, as the user has asked. */
async function withWish(keys: readonly string[], isOn: boolean, send: () => Promise<boolean>): Promise<boolean> {
  const wish = { isOn }
  runInAction(() => keys.forEach((key) => wishes.set(key, wish)))
  try {
    return await send()
  } finally {
    runInAction(() => keys.filter((key) => wishes.get(key) === wish).forEach((key) => wishes.delete(key)))
  }
}

/**
 * Toggles a thing, or one channel of it. Its state changes once the device has accepted. `shown`: whether the pressed switch
 * shows it as on, if that isn't what the device has reported last.
 */
export function toggleThing(
  thing: Thing,
  outlet?: number,
  options?: CommandOptions,
  shown?: boolean,
): Promise<boolean> {
  const { protocol } = thing
  const known = getAsked(thing, outlet) ?? shown
  const turn = (isOn: boolean, params: Params, path: string | undefined) => {
    const send = () => commandThing(thing, params, { path, outlet, ...options })
    return withWish([getWishKey(thing, outlet)], isOn, send)
  }
  if (outlet === undefined) {
    // after an "off" that isn't answered yet, a slider or a colour may have turned it on again
    const isOn = findAsked(thing, 'switch') === 'on' || (known ?? protocol.isOn!())
    return turn(!isOn, protocol.toggle!(isOn), protocol.getToggleApi?.())
  }
  const isOn = known ?? protocol.indexOnSwitches?.(outlet + 1)[outlet] ?? false // plain keys have no state
  const path = protocol.getToggleIndexApi?.(outlet) ?? mdnsPath.LAN_CONTROL_SWITCHES
  return turn(!isOn, protocol.toggleIndex!(outlet, isOn), path)
}

/**
 * Sends a command that also turns the thing on, such as a speed. Its params alone may not say so, therefore "on" is noted here:
 * the next press on the switch then turns the thing off, even if the device hasn't answered yet.
 */
export const turnOnWith = (thing: Thing, params: Params, options?: CommandOptions): Promise<boolean> =>
  withWish([getWishKey(thing, options?.outlet)], true, () => commandThing(thing, params, options))

/** Turns all channels of a thing on or off. */
export function turnAll(thing: Thing, on: boolean): Promise<boolean> {
  const outlets = DeviceHelper.getOutlets(thing)
  const keys = [getWishKey(thing), ...outlets.map((outlet) => getWishKey(thing, outlet))]
  const params = thing.protocol.turnAll!(on, outlets.length)
  return withWish(keys, on, () => commandThing(thing, params, { path: mdnsPath.LAN_CONTROL_SWITCHES }))
}

/** Turns all channels off while the thing counts as on, or was just asked to be; otherwise on. */
export const toggleAll = (thing: Thing): Promise<boolean> =>
  turnAll(thing, !(getAsked(thing) ?? thing.protocol.isOn!()))
