import type { Module } from '../../core/module'
import type { Thing } from '../../things/model/Thing'
import { channelPages } from './channels/pages'
import { delayPages } from './delays/pages'
import { lockPages } from './lock/pages'
import { inchingPages } from './inching/pages'
import { modePages } from './modes/pages'
import { noticePages } from './notices/pages'
import { radioPages } from './laboratory/pages'
import { powerOnPages } from './powerOn/pages'
import { wifiPages } from './wifi/pages'
import { zigbeePages } from './zigbee/pages'

declare module '../../core/module' {
  interface Routes {
    /** The settings of a device, a group or a device behind a hub. */
    DeviceSettingScreen: { thing: Thing }
    ModifyNameScreen: {
      name: string
      title: string
      /** The screen then closes, unless the answer is a promise of false. */
      onUserInputChange(name: string): unknown
      /** Whether this name has been stored meanwhile, as for `EditNameScreen`. */
      isKept?(name: string): boolean
    }
    AutoUpdateOtaScreen: { thing: Thing; onRightComponentPress?(): void }
  }
}

/** Loads the page together with its rows, so that they don't jump in. */
async function loadPageWithRows() {
  const { loadSettingItems } = await import('../../things/settings/SettingGroup')
  const [page] = await Promise.all([import('./DeviceSettingScreen'), loadSettingItems()])
  return page
}

const deviceSettings: Module = {
  name: 'device-settings',
  screens: {
    DeviceSettingScreen: loadPageWithRows,
    ModifyNameScreen: () => import('./ModifyNameScreen'),
    AutoUpdateOtaScreen: () => import('./AutoUpdateOtaScreen'),
    ...channelPages,
    ...wifiPages,
    ...zigbeePages,
    ...modePages,
    ...powerOnPages,
    ...inchingPages,
    ...lockPages,
    ...delayPages,
    ...noticePages,
    ...radioPages,
  },
  adds: { settingRows: [() => import('./settings')] },
}

export default deviceSettings
