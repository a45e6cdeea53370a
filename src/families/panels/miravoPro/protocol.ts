import { action, observableRef } from 'mobx'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { MeterHome } from '../../../connectivity/http/requests/energy'
import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { SUB_DEVICE_ADDED, SUB_DEVICE_LEARNED } from '../../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import type { IsWallPanel } from '../../../things/protocol/abilities'
import {
  reported,
  reportedNumber,
  reportedRecord,
  reportedText,
  reportedWhole,
  type Unread,
} from '../../../things/protocol/PROTOCOL'
import type { Related } from './relation'

/** The panel's role in the Zigbee network. A router only forwards to another hub. */
export const ZigbeeMode = { ROUTER: 'router' } as const

/** The large wall panel: a hub with a screen of its own. */
export class MIRAVO_PRO_PROTOCOL extends HUB_PROTOCOL implements IsWallPanel {
  readonly isMiravoPro = true
  /** 0 is disarmed; the modes are counted from 1. */
  @reportedNumber accessor securityType: number | undefined
  @reportedRecord() accessor securitySetting1: Unread | undefined
  @reportedRecord() accessor securitySetting2: Unread | undefined
  @reportedRecord() accessor securitySetting3: Unread | undefined
  @reportedRecord() accessor buzzerAlarm: Unread | undefined
  /** Its thermostats. */
  @reportedWhole accessor temp_control: readonly unknown[] = []
  @reportedWhole accessor showablePannels: readonly unknown[] | undefined
  /** What its pages show, in their order: ids of things or scenes. */
  @reportedWhole accessor screenList1: readonly unknown[] = []
  @reportedWhole accessor screenList2: readonly unknown[] = []
  @reportedWhole accessor screenList3: readonly unknown[] = []
  @reportedWhole accessor screenList4: readonly unknown[] = []
  @reportedWhole accessor screenList5: readonly unknown[] = []
  @reportedWhole accessor screenList6: readonly unknown[] = []
  @reportedText accessor screenName1 = ''
  @reportedText accessor screenName2 = ''
  @reportedText accessor screenName3 = ''
  @reportedText accessor screenName4 = ''
  @reportedText accessor screenName5 = ''
  @reportedText accessor screenName6 = ''
  @reportedWhole accessor websites: readonly unknown[] = []
  /** Devices whose consumption it shows. */
  @reportedWhole accessor energyDevices: readonly unknown[] = []
  /** Its system is open to developers, or once was. */
  @reported accessor rooted = false
  @reportedText accessor humitureSourceDeviceid = ''
  @reported accessor guestMode = false
  @reported accessor turboMode = false
  @reported accessor zigbeeNetworkRole: unknown = undefined
  /** 1 is Fahrenheit. */
  @reportedNumber accessor panelUnit: number | undefined
  @reported accessor messageBoard: unknown = undefined
  /** The address of the picture on its resting screen. */
  @reportedText accessor customScreen = ''

  /** What the cloud lets it see and switch; undefined before it was read. */
  @observableRef accessor relation: readonly Related[] | undefined = undefined
  /** Devices whose consumption it could show, by home. */
  @observableRef accessor meters: readonly MeterHome[] | undefined = undefined

  /** A device that has joined, by its type, or a remote that was learned, by name and type. */
  @action override addValue(deviceid: string, ...found: any[]): void {
    if (found.length === 1) return super.addValue(deviceid, found[0])
    if (found.length !== 2) return
    if (this.subDevices.some((one) => one.deviceid === deviceid))
      return AppEventEmitter.emit(SUB_DEVICE_ADDED, deviceid)
    const [name, uiid] = found
    const learned = { deviceid, name, uiid }
    this.params['subDevices'] = [...this.subDevices, learned]
    AppEventEmitter.emit(SUB_DEVICE_LEARNED, learned)
  }
}
