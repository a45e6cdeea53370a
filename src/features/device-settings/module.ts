import type { Module } from '../../core/module'
import type { Thing } from '../../things/model/Thing'

declare module '../../core/module' {
  interface Routes {
    /** Of a device, a group or a device behind a hub. */
    DeviceSettingScreen: { thing: Thing }
    ModifyNameScreen: {
      name: string
      title: string
      /** The screen then closes, unless the answer is a promise of false. */
      onUserInputChange(name: string): unknown
    }
    AutoUpdateOtaScreen: { thing: Thing; onRightComponentPress?(): void }
  }
}

/** The page comes with its rows, not before them. */
async function openWithRows() {
  const { loadSettingItems } = await import('../../things/settings/SettingGroup')
  const [page] = await Promise.all([import('./DeviceSettingScreen'), loadSettingItems()])
  return page
}

const deviceSettings: Module = {
  name: 'device-settings',
  screens: {
    DeviceSettingScreen: openWithRows,
    ModifyNameScreen: () => import('./ModifyNameScreen'),
    AutoUpdateOtaScreen: () => import('./AutoUpdateOtaScreen'),
  },
  adds: { settingRows: [() => import('./settings')] },
}

export default deviceSettings
