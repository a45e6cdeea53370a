import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'

/** Whether passwords are remembered; so it is until the user decides otherwise. */
export const isPasswordKept = async (): Promise<boolean> =>
  (await DataStorageUtils.get<boolean>(StorageKeys.REMEMBER_PASSWORD)) ?? true

/** Once a device has joined with it: a mistyped password would be there again the next day, behind dots. */
export async function rememberWifi({ ssid, bssid = '', password }: PairInfo): Promise<void> {
  try {
    if (ssid && password && (await isPasswordKept()))
      await netWorkStore.saveStorageWifiInfo({ ssid, bssid, password, isRemember: true })
  } catch (error) {
    LogUtil.warn('rememberWifi ', (error as Error)?.message) // the device is added although the keychain is locked
  }
}
