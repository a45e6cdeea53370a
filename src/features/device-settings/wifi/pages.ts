import type { Module } from '../../../core/module'
import type { WifiEntry } from '../../../native/bluetooth'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    SwitchWIFISettingScreen: { thing: Thing }
    ChooseBluetoothWIFISettingScreen: { thing: Thing }
    /** Without a network the user types its name. */
    BluetoothSwitchWiFiManualInput: { thing: Thing; wifi?: WifiEntry }
  }
}

/** The pages on which the user moves a device to another Wi-Fi network. */
export const wifiPages: Module['screens'] = {
  SwitchWIFISettingScreen: () => import('./SwitchWIFISettingScreen'),
  ChooseBluetoothWIFISettingScreen: () => import('./ChooseBluetoothWIFISettingScreen'),
  BluetoothSwitchWiFiManualInput: () => import('./BluetoothSwitchWiFiManualInput'),
}
