import { isRouter } from '../../../families/panels/miravoPro/role'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { isOwners } from '../../../things/settings/deviceRows'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'

/** The user's own hubs that can take in a scanned device; behind a router it wouldn't be found. */
export const findBridges = (): Thing[] =>
  ThingsStore.getDevices().filter(
    (thing) => DeviceFunctionCreator.isSupportZigbeeScanCodeAddDevice(thing) && isOwners(thing) && !isRouter(thing),
  )
