import { DeviceHelper } from '../../model/DeviceHelper'
import { ThingsStore } from '../../model/ThingsStore'
import type { UpdateSource } from '../../protocol/PROTOCOL'
import { world } from '../../protocol/world'
import { DeviceTemplateRegistry } from '../../templates/DeviceTemplateRegistry'
import type { Params } from '../../templates/template'
import { mergeChannels } from '../channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { ADVERTISING_SWITCH_PROTOCOL, type OwnKey } from './ADVERTISING_SWITCH_PROTOCOL'
import { createAdvertisement } from './createAdvertisement'

interface SubDevice {
  deviceid: string
  uiid?: number
}

/** A sub-device that is not in the list yet counts as its type does. */
function countChannels(devices: readonly SubDevice[]): number {
  return devices.reduce((sum, { deviceid, uiid = 0 }) => {
    const thing = ThingsStore.findDeviceEntityById(deviceid)
    const size = thing
      ? DeviceHelper.getDeviceChannelNumber(thing)
      : DeviceTemplateRegistry.getDeviceTemplate(uiid).device.size
    return sum + size
  }, 0)
}

let sentFrames = 0

/** A one-channel switch that is the hub of further devices too. */
export class GATEWAY_SINGLE_SWITCH_PROTOCOL extends ADVERTISING_SWITCH_PROTOCOL {
  protected readonly ownKeys: readonly OwnKey[] = ['subDevices', 'subDevMaxNum']
  /** Found while the user adds sub-devices. */
  tempSubDeviceIdArray: SubDevice[] = []

  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    if (!(source && params['zyx_watch_control'])) world.onlineChanged() // a watch that asked knows already
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switches') {
      this.switches = mergeChannels(this.switches, value)
      return
    }
    if (key === 'configure') this.params['configure'] = value
    if (key === 'locks') this.params['locks'] = value
    else super.updateParam(key, value, params)
  }

  /** A frame for whoever listens; `companyId` is written in hexadecimal digits. */
  getQJBroadParams(address: number[], command: number, params: number[], type: number, companyId: string): Params {
    const serial = ++sentFrames
    return createAdvertisement({ command, address, params, serial, type, companyId: Number.parseInt(companyId, 16) })
  }

  addValue(deviceid: string, uiid: number): void {
    if (!this.tempSubDeviceIdArray.some((found) => found.deviceid === deviceid))
      this.tempSubDeviceIdArray.push({ deviceid, uiid })
  }
  clearTempArray(): void {
    this.tempSubDeviceIdArray = []
  }
  isSubDeviceExceed(): boolean {
    return countChannels(this.subDevices as SubDevice[]) >= this.subDevMaxNum
  }
  isSubDeviceExceedWithAdd(): boolean {
    return countChannels([...(this.subDevices as SubDevice[]), ...this.tempSubDeviceIdArray]) >= this.subDevMaxNum
  }
}
