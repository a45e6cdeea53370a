import { action, observableRef } from 'mobx'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { MeterHome } from '../../../connectivity/http/requests/energy'
import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { SUB_DEVICE_ADDED, SUB_DEVICE_LEARNED } from '../../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import type { IsWallPanel } from '../../../things/protocol/abilities'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Related } from './relation'

/** What its pages show, in their order: ids of things or scenes. */
type Items = readonly string[]

/** What it is to the Zigbee devices: a router passes on what they say to the hub that they belong to. */
export const ZigbeeMode = { ROUTER: 'router' } as const

/** The large wall panel: a hub with a screen of its own. */
export class MIRAVO_PRO_PROTOCOL extends HUB_PROTOCOL implements IsWallPanel {
  readonly isMiravoPro = true
  /** 0 is disarmed; the modes are counted from 1. */
  @reported accessor securityType = 0
  @reported accessor securitySetting1: Params | undefined = undefined
  @reported accessor securitySetting2: Params | undefined = undefined
  @reported accessor securitySetting3: Params | undefined = undefined
  @reported accessor buzzerAlarm: Params | undefined = undefined
  /** The thermostats that it keeps. */
  @reported accessor temp_control: readonly Params[] = []
  @reported accessor showablePannels: readonly string[] | undefined = undefined
  @reported accessor screenList1: Items = []
  @reported accessor screenList2: Items = []
  @reported accessor screenList3: Items = []
  @reported accessor screenList4: Items = []
  @reported accessor screenList5: Items = []
  @reported accessor screenList6: Items = []
  @reported accessor screenName1 = ''
  @reported accessor screenName2 = ''
  @reported accessor screenName3 = ''
  @reported accessor screenName4 = ''
  @reported accessor screenName5 = ''
  @reported accessor screenName6 = ''
  @reported accessor websites: readonly Params[] = []
  /** Whose consumption it shows. */
  @reported accessor energyDevices: readonly Params[] = []
  /** Its system is open to developers, or once was. */
  @reported accessor rooted = false
  @reported accessor humitureSourceDeviceid = ''
  @reported accessor guestMode = false
  @reported accessor turboMode = false
  @reported accessor zigbeeNetworkRole: unknown = undefined
  /** 1 is Fahrenheit. */
  @reported accessor panelUnit: number | undefined = undefined
  @reported accessor messageBoard: unknown = undefined
  /** Where the picture lies that its screen shows while it rests. */
  @reported accessor customScreen = ''

  /** What the cloud lets it see and switch; nothing before somebody has asked. */
  @observableRef accessor relation: readonly Related[] | undefined = undefined
  /** Whose consumption it could show, by home. */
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
