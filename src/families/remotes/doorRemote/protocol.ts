import { observableRef } from 'mobx'
import type { HearsAdvertising, NeedsFrames } from '../../../connectivity/device'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { createAdvertisement, createKeyPress } from '../../../things/kits/advertising/createAdvertisement'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const addressLength = 4
const pressed = 2
const settingCommand = 26

/** The keys of a door's remote; the fourth locks the door or turns on its light. */
export const DoorKey = { open: 0, stop: 1, close: 2, fourth: 3 } as const
export type DoorKey = (typeof DoorKey)[keyof typeof DoorKey]

/** A door that only hears: it takes the phone for one of its remotes. Its gateway, if it has one, calls for the phone. */
export class ROLLING_DOOR_REMOTE_PROTOCOL
  extends PROTOCOL
  implements HearsAdvertising, Pick<NeedsFrames, 'convertParamsToCommand'>
{
  @observableRef accessor addr: number[] = []

  get advertising(): boolean {
    return isAdvertising(this.addr, this.thing)
  }
  get isRelayed(): boolean {
    return Boolean(DeviceHelper._getParentDevice(this.thing)?.online)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if ('advertiseData' in params) return // a press of a key is no state
    if (key === 'addr') this.addr = value ? CommonUtils.getAddr(value, addressLength) : []
    else super.updateParam(key, value, params)
  }

  toggleIndex(key: number): Params {
    return createKeyPress(this.addr, pressed, key, 0)
  }
  /** For the phone's voice shortcuts. */
  siriToggleIndex(key: number): Params {
    return this.toggleIndex(key)
  }
  convertParamsToCommand(params: Params): Params {
    return 'switch' in params ? this.toggleIndex(params['switch'] === 'on' ? DoorKey.open : DoorKey.close) : params
  }

  /** Settings of the receiver: 5 makes it learn a remote, 6 makes it forget all of them. */
  advanced(kind: number, value: number): Params {
    return createAdvertisement({
      command: settingCommand,
      address: this.addr,
      params: [kind, value >> 8, value & 0xff],
      serial: Number.parseInt(CommonUtils.createSequence(), 16),
    })
  }
}
