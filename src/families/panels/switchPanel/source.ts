import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** By whose thermometer the panel goes; the Bluetooth sensor hangs on the panel itself. */
export const sources = { builtIn: 0, device: 1, bluetooth: 2 } as const
export interface Source {
  tempsource: (typeof sources)[keyof typeof sources]
  deviceid: string
}

export const findMeasuring = (): Thing[] =>
  ThingsStore.filterMyDeviceEntity().filter(({ protocol }) => protocol.roomAir)

export function getSource(panel: Thing, protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): Source {
  const { tempsource, sDeviceid } = protocol
  if (tempsource === sources.device && sDeviceid) return { tempsource, deviceid: sDeviceid }
  return {
    tempsource: tempsource === sources.bluetooth ? sources.bluetooth : sources.builtIn,
    deviceid: panel.deviceid,
  }
}

/** A source of its own accord reports seldom, or often; as the panel's it may have to change that. */
async function tellSource(source: Thing): Promise<void> {
  const params = source.protocol.getLowFrequencyReport?.()
  if (!params) return
  const { error } = await OperatorUtils.handle(source, params)
  if (error) ToastUtil.showToast(I18n.t('SOURCE_REPORTS_SELDOM', { name: source.name }))
}

/** True when the panel goes by this source from now on; otherwise it has said why not. */
export async function bindSource(panel: Thing, { tempsource, deviceid }: Source): Promise<boolean> {
  const source = ThingsStore.findDeviceEntityById(deviceid)
  try {
    if (!source || ![source, panel].every((thing) => DeviceHelper.isOnline(thing))) throw new Error('offline')
    const fields = { deviceid: panel.deviceid, extenalDeviceid: deviceid, tempsource }
    const { error } = await ThingHttp.setMiravoExtenalDevice(fields)
    if (error) throw new Error(`refused ${error}`)
  } catch (error) {
    LogUtil.warn('TempHumidySourceScreen ', (error as Error)?.message)
    ToastUtil.showToast(I18n.t('FAILED_MAKE_SURE_MIRAVO_ONLINE'))
    return false
  }
  // the panel has its source by now, whatever that one makes of it
  await tellSource(source)
  return true
}
