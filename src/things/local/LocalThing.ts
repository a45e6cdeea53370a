import { observableShallow } from 'mobx'
import { I18n } from '../../core/texts/I18n'
import { createUUID } from '../../core/util/identifiers'
import { getRandomBytes } from '../../native/services'
import { DeviceTags } from '../model/DeviceTags'
import { Thing } from '../model/Thing'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { TimerData } from '../timers/TimerData'

/** The kinds of devices that only this phone knows. */
export const LOCAL_THING_TYPE = { REMOTE: 'remote' } as const
const defaultType = 6666
const addressLength = 4

/** A device as this phone stores it. */
export interface LocalThingRecord {
  id?: string
  name?: string
  uiid?: number
  channelName?: string[]
}
/** A remote as this phone stores it. Its broadcasts contain `address`, `group` and `version`. */
export interface RemoteRecord extends LocalThingRecord {
  address?: readonly number[]
  group?: number
  version?: number
}

/** A device that only this phone knows, such as a remote that the app imitates. It always counts as online. */
export class LocalThing extends Thing {
  override isLocalThing = true
  readonly type = LOCAL_THING_TYPE.REMOTE
  readonly id: string
  @observableShallow accessor channelName: string[] = []

  constructor(record: LocalThingRecord) {
    super()
    this.id = this.deviceid = record.id ?? createUUID()
    this.name = record.name ?? ''
    this.uiid = record.uiid ?? defaultType
    this.online = true
    this.params = { ...record }
    this.template = DeviceTemplateRegistry.getDeviceTemplate(this.uiid)
    this.tags = new DeviceTags({}, this.template)
    this.timerData = new TimerData()
    const { size } = this.template.device
    this.channelName = record.channelName ?? (size > 1 ? this.getChannelNames(size) : [])
    this.protocol = this.template.protocolTemplate.creator(this.params, this)
  }

  belongToCurrentUser(): boolean {
    return true
  }
  override getChannelNameByOutlet(index: number): string {
    return this.channelName[index] ?? I18n.t('CHANNEL', { number: index + 1 })
  }
  private getChannelNames(count: number): string[] {
    return Array.from({ length: count }, (_, index) => this.getChannelNameByOutlet(index))
  }
}

/** A remote that the phone imitates: it sends Bluetooth broadcasts to a receiver. */
export class Remote extends LocalThing {
  readonly address: readonly number[]
  readonly group: number
  readonly version: number

  constructor(record: RemoteRecord = {}) {
    super(record)
    // 255 would address all receivers.
    this.address = [...(record.address ?? getRandomBytes(addressLength).map((byte) => byte % 255))]
    this.group = record.group ?? 0
    this.version = record.version ?? 0
    Object.assign(this.protocol, { address: this.address })
  }

  /** All data needed to make the same remote again. */
  toJson(): Required<RemoteRecord> {
    const { id, name, uiid, address, group, version, channelName } = this
    return { id, name, uiid, address: [...address], group, version, channelName: [...channelName] }
  }
}
