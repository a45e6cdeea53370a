import { blasterType } from '../../core/config/infrared'
import { startBehind } from '../../core/launch/firstPage'
import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { RfRemote } from '../../things/model/DeviceTags'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import type { Family } from '../../things/templates/template'
import { motorPages, motorSettingRows } from './motorPages'

const infrared = () => import('./infrared/pages')
const search = () => import('./infrared/searchPages')
const hubs = () => import('./radio/HubsDetailScreen')
const scene = () => import('./scene/pages')
const learning = () => import('./learning/pages')

/** Pages of devices by route. "Uiid" stands before the number of a device type. */
const pages = {
  /** An infrared blaster, which imitates remotes; the next page is for one of these. */
  Uiid88_Infrared_DetailScreen: page(infrared, 'BlasterScreen'),
  Uiid88_Sub_Infrared_DetailScreen: page(infrared, 'InfraredRemoteScreen'),
  /** A bridge for all kinds of radio remotes. */
  Uiid28_RfBridge_DetailScreen: page(hubs, 'RfBridgeDetailScreen'),
  Uiid98_DoorBell_DetailScreen: page(hubs, 'DoorbellGatewayScreen'),
  UIID174_M2_DetailScreen: page(scene, 'SixButtonRemoteScreen'),
  UIID177_GDkpq_DetailScreen: page(scene, 'ThreeButtonRemoteScreen'),
}
/** Pages with the device as their only parameter. */
const thingPages = {
  /** The four steps of a new infrared remote. */
  InfraredTypeScreen: page(search, 'InfraredTypeScreen'),
  InfraredBrandScreen: page(search, 'InfraredBrandScreen'),
  InfraredTestScreen: page(search, 'InfraredTestScreen'),
  InfraredSelectRcScreen: page(search, 'InfraredSelectRcScreen'),
  /** Adds a remote to a radio hub. */
  AddControllerScreen: () => import('./radio/AddControllerScreen'),
  UIID174_M2_KeyHistoryScreen: page(scene, 'KeyHistoryScreen'),
  UIID177_GDkpq_KeyHistoryScreen: page(scene, 'KeyHistoryScreen'),
  /** Lists the channels of a device, as each has remotes of its own. */
  RemoteChannelScreen: page(learning, 'RemoteChannelScreen'),
  /** Adds remotes: for a minute, the device accepts every remote that is pressed near it. */
  RemoteSubDeviceAddScreen: page(learning, 'RemoteSubDeviceAddScreen'),
  /** Chooses the devices to which a gateway sends commands by Bluetooth. */
  AddSubDeviceScreen: () => import('./learning/AddSubDeviceScreen'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages, Record<keyof typeof thingPages, { thing: Thing }> {
    /**
     * Learns the code of a key from an old infrared remote. `key`: the key's name, which `infrared/keyTable.ts`
     * translates.
     */
    InfraredLearnRcScreen: { thing: Thing; key: string }
    /** Learns the code of a key from an old radio remote. */
    ControllerStudyScreen: { thing: Thing; buttonNameItem: RfRemote['buttonName'][number]; remote_type: string }
    ModifyRemoteNameScreen: { item: RfRemote; onUserInputChange(record: RfRemote): Promise<boolean> }
    /** Lists when a radio remote was pressed. */
    AlarmHistoryScreen: { thing: Thing; item?: RfRemote }
    /** Chooses the key of a radio remote that makes a camera record. */
    RfTriggerChooseScreen: {
      buttonName?: RfRemote['buttonName']
      /** The record to edit. `callBack` gets it with the new `serverStr`. */
      triggerDate: object
      callBack(record: object): void
    }
    /**
     * Lists the remotes that a device or one of its channels has learned. Without an `outlet`, it lists those of all
     * channels.
     */
    RemoteControlScreen: { thing: Thing; outlet?: number }
    RenameRemoteScreen: { defaultName: string; _saveCallback(name: string): Promise<boolean> }
    /** Lists the remotes that joined a device as devices of their own. */
    RemoteSubDeviceScreen: { thing: Thing; name: string }
  }
}

const hasBlaster = () => ThingsStore.getDevices().some(({ uiid }) => uiid === blasterType)
const clearInfrared = async () => (await import('../../connectivity/infrared/InfraredStore')).InfraredStore.clear()

const remotes: Family = {
  name: 'remotes',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...thingPages,
    ...motorPages,
    InfraredLearnRcScreen: () => import('./infrared/InfraredLearnRcScreen'),
    ControllerStudyScreen: () => import('./radio/ControllerStudyScreen'),
    ModifyRemoteNameScreen: () => import('./radio/ModifyRemoteNameScreen'),
    AlarmHistoryScreen: () => import('./radio/AlarmHistoryScreen'),
    RfTriggerChooseScreen: () => import('./radio/RfTriggerChooseScreen'),
    RemoteControlScreen: () => import('./learning/RemoteControlScreen'),
    RenameRemoteScreen: page(learning, 'RenameRemoteScreen'),
    RemoteSubDeviceScreen: page(learning, 'RemoteSubDeviceScreen'),
  },
  adds: {
    settingRows: [() => import('./learning/settingRows'), () => import('./radio/settingRows'), ...motorSettingRows],
    signOut: [{ name: 'infrared', logout: clearInfrared, clear: clearInfrared }],
  },
  start: () => startBehind(async () => (await import('./infrared/signInAhead')).signInAhead, hasBlaster),
}

export default remotes
