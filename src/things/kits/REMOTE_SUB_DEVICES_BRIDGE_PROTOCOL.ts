import { action, observableRef } from 'mobx'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import type { HasSubDevices } from '../protocol/abilities'
import { PROTOCOL } from '../protocol/PROTOCOL'
import type { Params } from '../templates/template'

/** An event: the device has learned a new remote. */
export const SUB_DEVICE_LEARNED = 'sub-Device-Learned'
/** An event: the user has tried to teach the device a remote that it knows already. */
export const SUB_DEVICE_ADDED = 'sub-Device-Added'

/** A remote that the device has learned. */
export interface LearnedSubDevice {
  deviceid: string
  name: string
  uiid: number
}

/** The state of a device whose learned remotes are its sub-devices. */
export class REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL extends PROTOCOL implements HasSubDevices {
  @observableRef accessor subDevices: readonly LearnedSubDevice[] = []

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'subDevices') this.subDevices = value ?? []
    else super.updateParam(key, value, params)
  }
  private has(deviceid: string): boolean {
    return this.subDevices.some((one) => one.deviceid === deviceid)
  }

  @action addValue(deviceid: string, name: string, uiid: number): void {
    if (this.has(deviceid)) return AppEventEmitter.emit(SUB_DEVICE_ADDED, deviceid)
    const learned = { deviceid, name, uiid }
    this.subDevices = [...this.subDevices, learned]
    AppEventEmitter.emit(SUB_DEVICE_LEARNED, learned)
  }
  @action deleteSubDevice(deviceid: string): void {
    if (this.has(deviceid)) this.subDevices = this.subDevices.filter((one) => one.deviceid !== deviceid)
  }
}
