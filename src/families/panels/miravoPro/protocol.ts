import { action, observableRef } from 'mobx'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { MeterHome } from '../../../connectivity/http/requests/energy'
import { toList, toRecord, toText } from '../../../core/util/outside'
import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { SUB_DEVICE_ADDED, SUB_DEVICE_LEARNED } from '../../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import type { HasThermostats, IsWallPanel } from '../../../things/protocol/abilities'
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
export class MIRAVO_PRO_PROTOCOL extends HUB_PROTOCOL implements IsWallPanel, HasThermostats {
  readonly isMiravoPro = true
  /** 0 is disarmed; the modes are counted from 1. */
  @reportedNumber accessor securityType: number | undefined
  /** The sensors and the alarm of each mode. */
  @reportedRecord() accessor securitySetting1: Unread | undefined
  @reportedRecord() accessor securitySetting2: Unread | undefined
  @reportedRecord() accessor securitySetting3: Unread | undefined
  @reportedRecord() accessor buzzerAlarm: Unread | undefined
  /** Its thermostats. */
  @reportedWhole accessor temp_control: readonly unknown[] = []
  get heaters(): readonly string[] {
    return this.temp_control.flatMap((one) => toList<unknown>(toRecord(one)['operations']).map(toText))
  }
  get thermometers(): readonly string[] {
    return this.temp_control.map((one) => toText(toRecord(one)['trigger']))
  }
  /** The pages that its screen shows, in their order. */
  @reportedWhole accessor showablePannels: readonly unknown[] | undefined
  /** What each page shows, in order: ids of devices and groups (1 to 3) or of scenes (4 to 6). */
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
  /** Whether its system is open to developers, or once was. */
  @reported accessor rooted = false
  /** The device whose temperature and humidity it shows. */
  @reportedText accessor humitureSourceDeviceid = ''
  /** Whether its settings are locked, so that guests can only use it. */
  @reported accessor guestMode = false
  /** Whether its radio is set to reach further. */
  @reported accessor turboMode = false
  /** See `ZigbeeMode`. */
  @reported accessor zigbeeNetworkRole: unknown = undefined
  /** 1 is Fahrenheit. */
  @reportedNumber accessor panelUnit: number | undefined
  /** The notes on its screen. No page uses it. */
  @reported accessor messageBoard: unknown = undefined
  /** The address of the picture on its resting screen. */
  @reportedText accessor customScreen = ''

  /** The things that the cloud lets it see and switch; undefined until they have been read. */
  @observableRef accessor relation: readonly Related[] | undefined = undefined
  /** Devices whose consumption it could show, by home. */
  @observableRef accessor meters: readonly MeterHome[] | undefined = undefined

  /**
   * Adds a device that has joined (`found` is its type), or a remote that was learned (`found` is its name and type).
   */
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
