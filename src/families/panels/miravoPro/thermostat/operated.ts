import { isRecord, toList } from '../../../../core/util/outside'
import { readOn } from '../../../../things/cards/state'
import { MultiChannelSwitchOperation } from '../../../../things/kits/channelSwitch/MultiChannelSwitchOperation'
import { OnOffSceneOperation } from '../../../../things/kits/channelSwitch/OnOffSceneOperation'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { createOperations } from '../../../../things/scenes/sceneDevices'
import type { Params } from '../../../../things/templates/template'

/** The params that switch one device on. Entries of other clients may lack the device. */
export interface OperationValue {
  deviceid?: string
  value: Params
}

/** The params that switch these channels on, or the whole device; undefined if a scene can't switch it. */
export function createOnParams(device: Thing, outlets = DeviceHelper.getOutlets(device)): Params | undefined {
  const operation = createOperations(device, [], false).find(
    (one) => one instanceof OnOffSceneOperation || one instanceof MultiChannelSwitchOperation,
  )
  if (!operation) return undefined
  operation.disable = false
  operation.value =
    operation instanceof MultiChannelSwitchOperation ? outlets.map((outlet) => ({ outlet, switch: 'on' })) : 'on'
  const params = operation.getServerParams()
  return Object.keys(params).length ? params : undefined
}

/** Turns params that switch on into those that switch off. */
export function toOffParams<T>(value: T): T {
  if (Array.isArray(value)) return value.map(toOffParams) as T
  if (isRecord(value))
    return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, toOffParams(one)])) as T
  return (value === 'on' ? 'off' : value === true ? false : value) as T
}

const channelKey = /^switch_0(\d+)$/
/** The channels that these params switch on. Some devices have a param for each channel, with true and false. */
export function readOnSwitches({ switches, ...params }: Params = {}): Params[] {
  if (switches) return toList<Params>(switches).filter((one) => isRecord(one) && one['switch'] === 'on')
  return Object.keys(params).flatMap((key) => {
    const [, outlet] = channelKey.exec(key) ?? []
    return outlet && params[key] === true ? [{ outlet: Number(outlet), switch: 'on' }] : []
  })
}

/** Whether one of the channels that these params switch on is on now; undefined if the device hasn't reported it. */
export function isAnyChannelOn(device: Thing, on: Params): boolean | undefined {
  const switches = readOnSwitches(on)
  if (!switches.length) return readOn(device)
  const states = switches.map(({ outlet }) => readOn(device, outlet))
  return states.includes(true) || (states.includes(undefined) ? undefined : false)
}

/**
 * The params that switch on the chosen channels of a device, or the whole device if none were chosen. Undefined if a scene
 * can't switch it.
 */
export function findOnParams(id: string, values: unknown): Params | undefined {
  const own = toList<OperationValue>(values).filter((one) => isRecord(one) && one.deviceid === id)
  if (own.length) return Object.assign({}, ...own.map(({ value }) => value))
  const device = ThingsStore.findDeviceEntityById(id)
  return device && createOnParams(device)
}

/** The devices that a thermostat of this panel could switch. */
export const findSwitchable = (panel: Thing): Thing[] =>
  ThingsStore.filterMyDeviceEntity().filter(
    (device) => device.deviceid !== panel.deviceid && !device.protocol.isLocalDevice() && createOnParams(device),
  )
