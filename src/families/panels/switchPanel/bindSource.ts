import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { tellCloudFailure } from '../../../things/changes/stored'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Source } from './source'

/** Lets the sensor report more often, or less, if it needs that once a panel uses it. */
async function adjustReports(source: Thing): Promise<void> {
  const params = source.protocol.getLowFrequencyReport?.()
  if (!params) return
  const { error } = await OperatorUtils.handle(source, params)
  if (error) toast('SOURCE_REPORTS_SELDOM', { name: source.name })
}

/** Makes the panel use this sensor for its temperature. False after a failure, which the user has been told. */
export async function bindSource(panel: Thing, { tempsource, deviceid }: Source): Promise<boolean> {
  const source = ThingsStore.findDeviceEntityById(deviceid)
  const refuse = (): false => {
    toast('FAILED_MAKE_SURE_MIRAVO_ONLINE')
    return false
  }
  if (!source || ![source, panel].every((thing) => DeviceHelper.isOnline(thing))) return refuse()
  try {
    const fields = { deviceid: panel.deviceid, extenalDeviceid: deviceid, tempsource }
    const { error } = await ThingHttp.setMiravoExtenalDevice(fields)
    if (error) return refuse()
  } catch (failure) {
    tellCloudFailure(failure)
    return false
  }
  // even if the sensor refuses, the panel uses it by now
  await adjustReports(source)
  return true
}
