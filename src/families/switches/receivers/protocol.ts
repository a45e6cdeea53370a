import { BroadProtocols } from '../../../connectivity/bluetooth/advertisingFrames'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** Codes of the broadcast that toggles a channel. */
const command = 16
const toggle = 2

/** A receiver that the phone controls by Bluetooth advertisements, like a remote. It never reports. */
export class REMOTE_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  /** Set from the receiver's record on this phone. */
  address: readonly number[] = []

  /** True, as the phone reaches receivers only by Bluetooth advertisements. */
  override get advertising(): boolean {
    return true
  }
  override toggleIndex(index: number): Params {
    const { group, version } = this.params
    const encoder = new BroadProtocols.QJ_BROAD_PROTOCOL()
    Object.assign(encoder, { commod: command, params: [toggle, index, 0], ...(group && { group }) })
    if (version) encoder.version = version
    if (this.address.length) encoder.address = this.address
    const { data, id } = BroadProtocols.GetSendDataAndID(encoder)
    return { advertiseData: data, companyId: id, isProtocol: true }
  }
  override toggle(): Params {
    return this.toggleIndex(0)
  }
  /** The command that toggles a channel, for the phone's voice shortcuts. */
  siriToggleIndex(index: number): Params {
    return this.toggleIndex(index)
  }
}
