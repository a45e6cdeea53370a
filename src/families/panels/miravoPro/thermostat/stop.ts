import { commandThing } from '../../../../things/command/commandThing'
import { readOn } from '../../../../things/cards/state'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { findOnParams, turnOff } from './operated'
import { getOperated, getThermostats } from './record'

/** What nobody controls any more mustn't go on heating. A device that another thermostat looks after stays as it is. */
export function stopDevices(panel: Thing, ids: readonly string[], operationValue: unknown): void {
  const cared = getThermostats(panel)
    .filter(({ enable }) => enable)
    .flatMap(getOperated)
  for (const id of ids.filter((one) => !cared.includes(one))) {
    const device = ThingsStore.findDeviceEntityById(id)
    const params = device && findOnParams(device, operationValue)
    if (params && DeviceHelper.isOnline(device) && readOn(device) !== false) void commandThing(device, turnOff(params))
  }
}
