/*
 * Builds a minimal device for tests: a template with the wanted number of channels, tags with four
 * channel names, and a plain object cast to Thing that holds both. Fields not set here are
 * undefined when code under test reads them.
 */
import { DeviceTags } from '../model/DeviceTags'
import type { Thing } from '../model/Thing'
import type { PROTOCOL } from '../protocol/PROTOCOL'
import { fresh } from '../templates/creators'
import { un_support_template } from '../templates/unsupported'
import type { DeviceTemplate, Params } from '../templates/template'

/** For tests: creates a device with `size` channels and a state object of the class `Protocol`. */
export function aSwitch<P extends PROTOCOL>(
  Protocol: new (params: Params, thing: Thing) => P,
  size: number,
  params: Params = {},
): { thing: Thing; protocol: P } {
  const template: DeviceTemplate = { ...un_support_template.default, device: { size, wave: ['wifi'] } }
  const tags = new DeviceTags({ qx_channel_name: ['Lamp', 'Fan', 'Shelf', 'Door'] }, template)
  const thing = { deviceid: 'switch', name: 'Switch', params, template, tags, subDevices: [] } as unknown as Thing
  // The state object takes the device as an argument, so the device must exist before its protocol
  // can be set.
  thing.protocol = fresh(Protocol)(params, thing)
  return { thing, protocol: thing.protocol as P }
}
