import type { Module } from '../../../core/module'
import type { WifiEntry } from '../../../native/bluetooth'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    SwitchWIFISettingScreen: { thing: Thing }
    /** Chooses the network for a device that can be reached only over Bluetooth. */
    ChooseBluetoothWIFISettingScreen: { thing: Thing }
    /** Asks for the password of this network. Without `wifi` the user also types its name. */
    BluetoothSwitchWiFiManualInput: { thing: Thing; wifi?: WifiEntry }
  }
}

export const wifiPages: Module['screens'] = {
  SwitchWIFISettingScreen: () => import('./SwitchWIFISettingScreen'),
  ChooseBluetoothWIFISettingScreen: () => import('./ChooseBluetoothWIFISettingScreen'),
  BluetoothSwitchWiFiManualInput: () => import('./BluetoothSwitchWiFiManualInput'),
}
