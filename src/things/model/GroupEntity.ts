import { observableRef, observableShallow, runInAction } from 'mobx'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params, ServerItem } from '../templates/template'
import { TimerData } from '../timers/TimerData'
import { DeviceTags } from './DeviceTags'
import { Thing } from './Thing'

/** Devices that act as one. It looks and behaves as its main device does. */
export class GroupEntity extends Thing {
  override readonly groupThing = true
  @observableShallow accessor deviceList: Thing[] = []
  @observableRef private accessor main: Thing | undefined = undefined

  constructor(item: ServerItem, previous?: Thing) {
    super()
    if (previous) this.protocol = previous.protocol
    else this.makers.protocol = () => this.template.protocolTemplate.creator(this.unwatchedParams, this)
    this.template = previous?.template ?? DeviceTemplateRegistry.getUnSupport()
    this.timerData = previous?.timerData ?? new TimerData()
    this.tags = new DeviceTags(undefined, this.template)
    this.parseServerData(item)
  }

  parseServerData({ itemType, itemData, index }: ServerItem): void {
    this.itemType = itemType
    this.index = index ?? 0
    this.groupId = String(itemData['id'])
    this.deviceid = this.groupId
    this.mainDeviceId = itemData['mainDeviceId'] ?? ''
    this.name = itemData['name'] ?? ''
    this.family = itemData['family'] ?? {}
    this.params = itemData['params'] ?? {}
  }

  /** Takes from its main device what a group shows: the type, a state object of its own, and what its state lacks. */
  updateWithDeviceEntity(main: Thing): void {
    this.params = { ...main.unwatchedParams, ...this.unwatchedParams }
    this.lookLike(main)
  }
  /** Without its main device a group keeps its own state, and any member can say how to show it. */
  lookLike(device: Thing): void {
    runInAction(() => {
      this.main = device
      this.uiid = device.uiid
      this.extra = device.extra
      this.apikey = device.apikey
      this.template = device.template
      this.tags = device.tags
      this.denyFeatures = device.denyFeatures
      this.fwVersion = device.fwVersion
      this.protocol = device.template.protocolTemplate.creator(this.unwatchedParams, this)
    })
  }

  /** It can be reached as long as the device that it looks like can. */
  override get online(): boolean {
    return this.main?.online ?? false
  }
  override set online(_reported: boolean) {}

  getSimpleDeviceList(): Params[] {
    return this.deviceList.map(({ deviceid, name, uiid }) => ({ deviceid, name, uiid }))
  }
  belongToCurrentUser(): boolean {
    return true
  }
}
