import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { ERROR_CODE_V2_MAP } from '../../../core/errors/codes'
import { forgetThing } from '../../../things/model/forgetThing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'

/** Takes a device out of the account that the user doesn't want after all; whether it is gone. */
export async function removeAdded(deviceid: string): Promise<boolean> {
  const deletion = ThingHttp.deleteDeviceEntity(deviceid).then(
    ({ error }) => !error || error === ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_DATA,
    () => false,
  )
  if (!(await LoadingUtil.during(deletion)) || !(await deletion)) return false
  const thing = ThingsStore.findDeviceEntityById(deviceid)
  if (thing) forgetThing(thing)
  return true
}
