/*
 * Defines three types of doors, with the uiids 131, 213 and 214, which share one protocol, icon
 * and list entry and differ in name, page, settings and scenes. `doorRemote` fills in the common
 * part and lays each type's own settings over its defaults. The flags added to `SettingTemplate`
 * are what the setting rows and the pairing command ask for, and of these doors only 214 sets
 * them.
 */
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { ToggleRowListItemComponent } from '../../../things/cards/rows'
import { getBleRemoteDeviceActionStr } from '../../../things/history/deviceRecords'
import { type DeviceType, deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import { moving } from '../../../things/kits/motor/moving'
import type { Thing } from '../../../things/model/Thing'
import { later } from '../../../things/templates/later'
import type { SettingTemplate } from '../../../things/templates/template'
import { ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'

/**
 * Declared on the shared template type, so that the protocol and the setting rows can read the
 * flags by name without importing this module.
 */
declare module '../../../things/templates/template' {
  // The pairing flag does more than offer a row: with it `getPairParams` returns `advanced(5, 0)`,
  // without it a press on "open".
  interface SettingTemplate {
    // Which settings a door's Bluetooth receiver has
    bleRemoteDeviceParingSetting?: boolean
    /**
     * Asked for by the row `CLEAR_REMOTES`, which opens `ClearAllRemoteControlScreen`.
     */
    clearAllRemoteControlDeviceSetting?: boolean
    bleRemoteAdvancedSetting?: boolean
    deviceRunningTimeSetting?: boolean
  }
}

/** Renders a door as a row: in the home's list, or with `isDetailPage` on the page of its hub. */
const row = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <ToggleRowListItemComponent {...{ thing, navigation, isDetailPage }} />
)

/**
 * Only these fields can differ between the doors; protocol, icon, list and features are fixed in
 * `doorRemote`.
 */
interface DoorRemote extends Pick<DeviceType, 'uiid' | 'name' | 'page' | 'scenes'> {
  /**
   * Spread after `hiddenOTAComp: true`, so a type could override that default as well.
   */
  settings?: Partial<SettingTemplate>
}
/** Creates a type of door that receives Bluetooth messages and never reports its state. */
const doorRemote = ({ settings, ...type }: DoorRemote) =>
  deviceType({
    ...type,
    protocol: ROLLING_DOOR_REMOTE_PROTOCOL,
    icon: moving.door,
    list: listItems((thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={false} />, row(false)),
    device: { size: 4, wave: ['bleRemote'], foreverHighlight: true },
    features: ['SMART_GATEWAY_APP_BIND', 'REMOTE_SUPPORT', 'BIND_SCENE_PANEL'],
    pageProps: { hiddenDeviceMask: true },
    settings: { hiddenOTAComp: true, ...settings },
    more: { advertiseSupport: true, supportServerParams: true, ...inHub(row(true)) },
  })

/**
 * Spread into the settings of 213 and 214, but not of 131. The function is passed on uncalled, to
 * describe the records later.
 */
const withHistory = {
  historyAbility: true,
  operateRecordTemplate: { getActionDescStr: getBleRemoteDeviceActionStr },
}

/** Doors that are opened by Bluetooth messages, as from a remote. */
export default [
  doorRemote({ uiid: 131, name: 'Roll gate', page: 'Uiid131_RollGate_DetailScreen' }),
  doorRemote({
    uiid: 213,
    name: 'Rolling door with a lock',
    page: 'Uiid213_Control_Door_DetailScreen',
    settings: withHistory,
  }),
  doorRemote({
    uiid: 214,
    name: 'Rolling door with a light',
    page: 'Uiid214_BleRemote_Control_DetailScreen',
    settings: {
      ...withHistory,
      bleRemoteDeviceParingSetting: true,
      clearAllRemoteControlDeviceSetting: true,
      bleRemoteAdvancedSetting: true,
      deviceRunningTimeSetting: true,
    },
    scenes: later(async () => (await import('./scenes')).doorScenes),
  }),
]
