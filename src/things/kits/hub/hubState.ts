import { action, observable, observableRef } from 'mobx'
import { isRecord, toList, toNumber } from '../../../core/util/outside'
import { DeviceHelper } from '../../model/DeviceHelper'
import { ThingsStore } from '../../model/ThingsStore'
import type { HasSubDevices } from '../../protocol/abilities'
import { PROTOCOL } from '../../protocol/PROTOCOL'
import { DeviceTemplateRegistry } from '../../templates/DeviceTemplateRegistry'

/** A device in a hub's list. */
export interface SubDevice {
  deviceid: string
  uiid?: number
}

/** Counts the channels of devices; for those that haven't loaded yet, as many as their type has. */
function countChannels(devices: readonly SubDevice[]): number {
  return devices.reduce((sum, { deviceid, uiid = 0 }) => {
    const thing = ThingsStore.findDeviceEntityById(deviceid)
    const size = thing
      ? DeviceHelper.getDeviceChannelNumber(thing)
      : DeviceTemplateRegistry.getDeviceTemplate(uiid).device.size
    return sum + size
  }, 0)
}

/** Devices that have joined while the user adds sub-devices. */
class Search {
  @observableRef accessor found: readonly SubDevice[] = []
  /** Stays after the search, for the page that shows the result. */
  @observable accessor count = 0
}

/** Adds to a state class what every hub needs for its sub-devices: `class MY_PROTOCOL extends hubState(PROTOCOL)`. */
export function hubState<Base extends abstract new (...options: any[]) => PROTOCOL>(Protocol: Base) {
  abstract class HubState extends Protocol implements HasSubDevices {
    readonly search = new Search()

    get subDevices(): readonly SubDevice[] {
      return toList<SubDevice>(this.params['subDevices']).filter(isRecord)
    }
    /** How many channels its sub-devices may have in total. */
    get subDevMaxNum(): number {
      return toNumber(this.params['subDevMaxNum'], Number.POSITIVE_INFINITY)
    }
    get tempSubDeviceIdArray(): readonly SubDevice[] {
      return this.search.found
    }
    get currentFindedDeviceLength(): number {
      return this.search.count
    }

    /** Notes a device that has joined during a search. */
    @action addValue(deviceid: string, uiid: number): void {
      const { search } = this
      if (search.found.some((one) => one.deviceid === deviceid)) return
      search.found = [...search.found, { deviceid, uiid }]
      search.count = search.found.length
    }
    @action deleteSubDevice(deviceid: string): void {
      if (this.subDevices.some((one) => one.deviceid === deviceid))
        this.params['subDevices'] = this.subDevices.filter((one) => one.deviceid !== deviceid)
    }
    /** Forgets the devices that a search has found. Call it with `false` after a search, to keep their number. */
    @action clearTempArray(isNewSearch = true): void {
      this.search.found = []
      if (isNewSearch) this.search.count = 0
    }
    isSubDeviceExceed(): boolean {
      return countChannels(this.subDevices) >= this.subDevMaxNum
    }
    /** Like `isSubDeviceExceed`, but also counts devices that have just joined. Some may be in both lists by now. */
    isSubDeviceExceedWithAdd(): boolean {
      const known = new Set(this.subDevices.map(({ deviceid }) => deviceid))
      const joined = this.tempSubDeviceIdArray.filter(({ deviceid }) => !known.has(deviceid))
      return countChannels([...this.subDevices, ...joined]) >= this.subDevMaxNum
    }
  }
  return HubState
}

/** A hub without further state. */
export class HUB_PROTOCOL extends hubState(PROTOCOL) {}
