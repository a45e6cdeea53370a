import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'

/** Whether the app stores Wi-Fi passwords; it does until the user decides otherwise. */
export const isPasswordKept = async (): Promise<boolean> =>
  (await DataStorageUtils.get<boolean>(StorageKeys.REMEMBER_PASSWORD)) ?? true

/** Stores the Wi-Fi password after a device has joined with it, so that a mistyped one is never stored. */
export async function rememberWifi({ ssid, bssid = '', password }: PairInfo): Promise<void> {
  try {
    if (ssid && password && (await isPasswordKept()))
      await netWorkStore.saveStorageWifiInfo({ ssid, bssid, password, isRemember: true })
  } catch (error) {
    LogUtil.warn('rememberWifi ', (error as Error)?.message) // the device is added although the keychain is locked
  }
}
