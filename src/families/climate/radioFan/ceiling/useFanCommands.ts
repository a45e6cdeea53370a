import { useState } from 'react'
import type { Thing } from '../../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { useTileCommand } from '../../../../things/kits/appliance/useTileCommand'
import type { CEILING_FAN_PROTOCOL } from './CEILING_FAN_PROTOCOL'
import type { Item, Tile } from './choices'
import { rememberCommand } from './fanRecord'
import { effects, type FanState, readState, type StateKey } from './FanState'

/** The commands of the fan's page. The fan never reports its state, so the last commands are remembered. */
export function useFanCommands(thing: Thing, protocol: CEILING_FAN_PROTOCOL) {
  const { waiting, send } = useTileCommand<string>(thing)
  /** The last gear that was chosen on this page, for fans without a remembered state. */
  const [gear, setGear] = useState(0)
  const isKnown = DeviceFunctionCreator.isSupportindFanFunctionCheckOrNot(thing)
  const state = isKnown ? readState(thing) : {}

  /** Sends a command, and remembers what it changes in the state. */
  const sendKey = async (type: string, key?: StateKey, value?: FanState[StateKey]): Promise<boolean> => {
    const isSent = await send(type, protocol.toggleIndex(type, typeof value === 'number' ? value : undefined))
    if (isSent && key && isKnown) rememberCommand(thing, key, value)
    return isSent
  }
  const chooseItem = async ({ stateKey }: Tile, { type, value }: Item): Promise<void> => {
    if (!(await sendKey(type, stateKey, value))) return
    if (stateKey === 'speed') setGear(Number(value))
    if (stateKey === 'lightEffect') protocol.rememberLamp(effects[type]!)
  }
  const turnOff = async (type: string, key: 'mainSwitch' | 'fanSwitch'): Promise<void> => {
    if (await sendKey(type, key, false)) setGear(0)
  }
  /** The gear at which the blades in the picture turn. */
  const shownGear = isKnown ? Number(state.fanSwitch && state.speed) || 0 : gear
  return { waiting, state, shownGear, isKnown, sendKey, choose: chooseItem, turnOff }
}
