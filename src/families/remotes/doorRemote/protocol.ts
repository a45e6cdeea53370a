import { observableRef } from 'mobx'
import type { ReceivesAdvertising, NeedsFrames } from '../../../connectivity/device'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { createCall, createKeyPress } from '../../../things/kits/advertising/createAdvertisement'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { PairsByCall } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const addressLength = 4
const pressed = 2
const settingCommand = 26

/** The keys of a door's remote; the fourth locks the door or turns on its light. */
export const DoorKey = { open: 0, stop: 1, close: 2, fourth: 3 } as const
export type DoorKey = (typeof DoorKey)[keyof typeof DoorKey]

/** A door that receives Bluetooth messages from phones or a gateway, as from a remote, and never reports its state. */
export class ROLLING_DOOR_REMOTE_PROTOCOL
  extends PROTOCOL
  implements ReceivesAdvertising, PairsByCall, Pick<NeedsFrames, 'convertParamsToCommand'>
{
  /** The address that the door's receiver has learned, as that of a remote. */
  @observableRef accessor addr: number[] = []

  /** Whether Bluetooth messages from this phone are the only way to the door now. */
  get advertising(): boolean {
    return isAdvertising(this.addr, this.thing)
  }
  /** Whether a gateway can send the messages in place of the phone. */
  get isRelayed(): boolean {
    return Boolean(DeviceHelper._getParentDevice(this.thing)?.online)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if ('advertiseData' in params) return // a pressed key isn't kept as state
    if (key === 'addr') this.addr = value ? CommonUtils.getAddr(value, addressLength) : []
    else super.updateParam(key, value, params)
  }

  /** The command for a press on a key. */
  toggleIndex(key: number): Params {
    return createKeyPress(this.addr, pressed, key, 0)
  }
  /** The command for a press on a key, for the phone's voice shortcuts. */
  siriToggleIndex(key: number): Params {
    return this.toggleIndex(key)
  }
  /** Turns the "on" or "off" that scenes and widgets store into a press on "open" or "close". */
  convertParamsToCommand(params: Params): Params {
    return 'switch' in params ? this.toggleIndex(params['switch'] === 'on' ? DoorKey.open : DoorKey.close) : params
  }

  /** The command with which a new receiver learns the address of this remote. */
  getPairParams(): Params {
    const { bleRemoteDeviceParingSetting: learnsByCommand } = this.thing.template.settingTemplate
    return learnsByCommand ? this.advanced(5, 0) : this.toggleIndex(DoorKey.open)
  }
  /**
   * Settings of the receiver: 1 and 2 are switches, 3 and 4 its running time, 5 makes it learn a remote, 6 makes it forget
   * all of them.
   */
  advanced(kind: number, value: number): Params {
    return createCall(settingCommand, this.addr, [kind, value >> 8, value & 0xff])
  }
}
