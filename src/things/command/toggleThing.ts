import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { commandThing, type CommandOptions } from './commandThing'
import { whileBusy } from './onItsWay'

const last = new Map<string, Promise<unknown>>()

/** Where a command carries all channels, as with those that exclude each other, it is made once the one before has ended. */
export function inTurn(thing: Thing, outlet: number, command: () => Promise<boolean>): Promise<boolean> {
  const { deviceid } = thing
  const done = whileBusy(thing, outlet, async () => {
    await last.get(deviceid)?.catch(() => undefined)
    return command()
  })
  last.set(deviceid, done)
  return done.finally(() => last.get(deviceid) === done && last.delete(deviceid))
}

/** Turns a thing over, or one channel of it. The state shown changes once the device has accepted. */
export function toggleThing(thing: Thing, outlet?: number, options?: CommandOptions): Promise<boolean> {
  const { protocol } = thing
  if (outlet === undefined) {
    const path = protocol['getToggleApi']?.()
    return commandThing(thing, protocol['toggle'](protocol['isOn']()), { path, ...options })
  }
  const path = protocol['getToggleIndexApi']?.(outlet) ?? mdnsPath.LAN_CONTROL_SWITCHES
  const toggle = () => commandThing(thing, protocol['toggleIndex'](outlet), { path, outlet, ...options })
  return protocol['lockObject']?.hasEnableLock || protocol['sendsAllChannels']
    ? inTurn(thing, outlet, toggle)
    : toggle()
}

/** Turns all channels of a thing on or off. */
export function turnAll(thing: Thing, on: boolean): Promise<boolean> {
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  return commandThing(thing, thing.protocol['turnAll'](on, size), {
    path: mdnsPath.LAN_CONTROL_SWITCHES,
  })
}
