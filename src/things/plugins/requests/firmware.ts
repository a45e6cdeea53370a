import {
  checkHasOtherDeviceUpdate,
  checkZigeBeeSupportSubsOTA,
  fireWareEntityStore,
} from '../../firmware/fireWareEntityStore'
import { getFirmwareInfo } from '../../firmware/firmwareInfo'
import { isOwners } from '../../settings/deviceRows'
import type { Params } from '../../templates/template'
import { type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findDevice, findReadable } from '../reach'

/** Tells a plug-in whether its device's firmware can be updated now. */
function handleOTAInfo({ deviceid, types = [] }: Params): Outcome {
  const thing = findReadable(deviceid)
  if (!thing) return refuse('THING_NOT_FOUND')
  const data: Params = { deviceid }
  if (types.includes('checkZigeBeeSupportSubsOTA')) data['zigBeeSupportSubsOta'] = checkZigeBeeSupportSubsOTA(thing)
  if (types.includes('checkHasOtherDeviceUpdate')) data['hasOtherDeviceUpdate'] = !checkHasOtherDeviceUpdate(deviceid)
  return { data }
}

/** Starts a firmware update, for the device's owner only. The plug-in has already checked that no other one is in its way. */
function handleOTAControl({ deviceid }: Params): Outcome {
  const thing = findDevice(deviceid)
  if (!thing) return refuse('THING_NOT_FOUND')
  if (!isOwners(thing)) return refuse('INVALID_PARAMETERS', 'only the owner can update the firmware')
  if (!fireWareEntityStore.getFirmEntity(thing.deviceid)?.hasNewVersion())
    return refuse('INVALID_PARAMETERS', 'there is no newer firmware')
  void fireWareEntityStore.startOta(thing)
  return {}
}

export const firmwareRequests: PluginRequests = {
  QXSDK_GET_FIREWARE_INFO: ({ deviceid }) => ({
    data: getFirmwareInfo(fireWareEntityStore.getFirmEntity(findReadable(deviceid)?.deviceid ?? '')),
  }),
  QXSDK_GET_OTA_INFO: handleOTAInfo,
  QXSDK_CONTROL_OTA: handleOTAControl,
}
