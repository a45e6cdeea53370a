import type { ChecksCommands, ReceivesAdvertising } from '../../connectivity/device'
import { toText } from '../../core/util/outside'
import { DeviceHelper } from '../model/DeviceHelper'
import type { DeviceTags } from '../model/DeviceTags'
import { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import type { Switched } from '../protocol/abilities'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params } from '../templates/template'

/** The state of one channel. Its commands go to the device. */
class SPLIT_CHANNEL_PROTOCOL extends PROTOCOL implements Switched, ReceivesAdvertising, ChecksCommands {
  private get channel(): SplitThing {
    return this.thing as SplitThing
  }
  private get parent(): PROTOCOL & Params {
    return this.channel.parentThing.protocol
  }
  /** Whether the device can be reached by Bluetooth advertisements alone. */
  get advertising(): boolean {
    return Boolean(this.parent['advertising']) || String(this.channel.parentTemplate.device.wave) === 'bleRemote'
  }
  get isReported(): boolean {
    return this.parent['isReported'] !== false
  }
  isOn(): boolean {
    const { outlet } = this.channel
    return this.parent['indexOnSwitches'](outlet + 1)[outlet]
  }
  toggle(isOn: boolean): Params {
    return this.parent['toggleIndex'](this.channel.outlet, isOn)
  }
  getToggleApi(): string {
    return this.parent['getToggleApi']()
  }
  guard(params: Params): Params | undefined {
    return this.parent['guard'] ? this.parent['guard'](params) : params
  }
  /** Passes new values on to the device, which holds the state of all channels. */
  override updateParams(params: Params, source?: Parameters<PROTOCOL['updateParams']>[1]): void {
    this.parent.updateParams(params, source)
  }
}

/**
 * One channel of a device, shown as a thing of its own. It has its own name, room and picture, and the state of the device.
 * It stays the same object when the home is loaded again.
 */
export class SplitThing extends Thing {
  /** The channel's number, as a text. */
  override readonly channelSplitItem: { key: string }
  readonly outlet: number
  private lastParent: Thing

  constructor(parent: Thing, key: string, uiid: number) {
    super()
    this.lastParent = parent
    this.channelSplitItem = { key }
    this.outlet = Number(key)
    this.uiid = uiid
    this.deviceid = parent.deviceid
    this.devicekey = parent.devicekey
    this.apikey = parent.apikey
    this.index = parent.index
    // its own type may come later than the device's
    Object.defineProperty(this, 'template', { get: () => DeviceTemplateRegistry.getDeviceTemplate(uiid) })
    this.protocol = new SPLIT_CHANNEL_PROTOCOL({}, this)
    Object.defineProperty(this, 'deviceIconType', { get: () => this.tags.channelSplitIcon?.[key] })
  }

  get parentThing(): Thing {
    return (this.lastParent = ThingsStore.findDeviceEntityById(this.deviceid) ?? this.lastParent)
  }
  get parentTemplate(): Thing['template'] {
    return this.parentThing.template
  }
  private get settings(): Params {
    return this.parentThing.tags.channelSplit?.[this.channelSplitItem.key] ?? {}
  }

  override get name(): string {
    return DeviceHelper.getDeviceChannelName(this.parentThing, this.outlet)
  }
  override get family(): Thing['family'] {
    const { family } = this.parentThing
    return { ...family, roomid: toText(this.settings['roomId'] ?? family?.roomid) }
  }
  override get online(): boolean {
    return this.parentThing.online
  }
  override get mdns(): boolean {
    return this.parentThing.mdns
  }
  override get matter(): boolean {
    return this.parentThing.matter
  }
  override get bleControl(): boolean {
    return this.parentThing.bleControl
  }
  override get params(): Params {
    return this.parentThing.params
  }
  override get tags(): DeviceTags {
    return this.parentThing.tags
  }
  override belongToCurrentUser(): boolean {
    return this.parentThing.belongToCurrentUser()
  }
  override belongToHomeShared(): boolean {
    return this.parentThing.belongToHomeShared()
  }
}
