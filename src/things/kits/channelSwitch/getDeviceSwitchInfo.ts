import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'

/** The params that turn all channels of a device on or off. Nothing for devices that can't be switched. */
export function getDeviceSwitchInfo(thing: Thing): { getParams(on: boolean): Params; api?: string } | undefined {
  const { protocol } = thing
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  const api = protocol.getToggleApi?.()
  if (size > 1 && protocol.turnAll) return { getParams: (on) => protocol.turnAll!(on, size), api }
  if (!protocol.turnOn || !protocol.turnOff) return undefined
  return { getParams: (on) => (on ? protocol.turnOn!() : protocol.turnOff!()), api }
}
