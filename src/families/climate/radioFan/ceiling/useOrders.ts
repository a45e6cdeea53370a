/*
 * Sends the fan's commands, and records the expected change before a command leaves rather than
 * after. If sending fails, the record is withdrawn and the drawn blades go back to their earlier
 * gear.
 */
import { useState } from 'react'
import type { Thing } from '../../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { useWish } from '../../../../things/kits/appliance/useWish'
import type { CEILING_FAN_PROTOCOL } from './CEILING_FAN_PROTOCOL'
import type { Item, Tile } from './choices'
import { remember } from './FanMemory'
import { effects, type FanState, type StateKey } from './FanState'

/** What the fan's page orders. What it was told is remembered in place of what it doesn't say. */
export function useOrders(thing: Thing, protocol: CEILING_FAN_PROTOCOL) {
  const { waiting, send } = useWish<string>(thing)
  /** The gear at which the drawn blades turn; they stand when the page opens. */
  const [turning, setTurning] = useState(0)
  const isKnown = DeviceFunctionCreator.isSupportindFanFunctionCheckOrNot(thing)

  const order = async (type: string, key?: StateKey, value?: FanState[StateKey]): Promise<boolean> => {
    // Only a fan with a remembered state gets a record, and only for a command that names a state
    // key. Otherwise `change` is undefined and there is nothing to withdraw.
    const change = key && isKnown ? remember(thing, key, value) : undefined
    if (key === 'direction') await change?.stored
    const isSent = await send(type, protocol.toggleIndex(type, typeof value === 'number' ? value : undefined))
    if (!isSent) change?.forget()
    return isSent
  }
  const turnAt = async (gear: number, sending: () => Promise<boolean>) => {
    setTurning(gear)
    // `turning` is still the gear from before this press. If gear 4 fails after gear 2, the blades
    // return to 2; but if 5 was chosen meanwhile, `now` is 5 and stays.
    if (!(await sending())) setTurning((now) => (now === gear ? turning : now))
  }

  const choose = async ({ stateKey }: Tile, { type, value }: Item): Promise<void> => {
    if (stateKey === 'speed') return turnAt(Number(value), () => order(type, 'speed', value))
    const isSent = await order(type, stateKey, value)
    if (isSent && stateKey === 'lightEffect') protocol.keep(effects[type]!)
  }
  const turnOff = (type: string, key: 'mainSwitch' | 'fanSwitch') => turnAt(0, () => order(type, key, false))
  return { waiting, turning, isKnown, order, choose, turnOff }
}
