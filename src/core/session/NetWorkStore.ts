import { observable, runInAction } from 'mobx'
import { type NetworkState, watchNetwork } from '../../native/network'
import { WifiInfoModule } from '../../native/wifi'
import { LogUtil } from '../log/LogUtil'
import { StorageKeys } from '../storage/StorageKeys'
import { secrets } from './secrets'

export interface WifiEntry {
  ssid: string
  bssid: string
  password: string
}

/** The phone's network. It counts as connected until the phone says otherwise. */
class NetWorkStore {
  readonly network = observable({
    isNetConnected: true,
    type: 'wifi' as NetworkState['type'],
    currentWifiSSID: '',
    /** Of the router, where the phone tells it. */
    currentWifiBSSID: '',
  })

  /** Follows the phone; answers how to stop. */
  start(): () => void {
    return watchNetwork(({ isConnected, type }) => {
      runInAction(() => Object.assign(this.network, { isNetConnected: isConnected, type }))
      void this.getCurrentWifiInfo()
    })
  }

  /** The name of the Wi-Fi is known only once the user has allowed to locate the phone. */
  async getCurrentWifiInfo(): Promise<void> {
    try {
      const { ssid = '', bssid = '' } = (await WifiInfoModule.getCurrentNetwork()) ?? {}
      runInAction(() => Object.assign(this.network, { currentWifiSSID: ssid, currentWifiBSSID: bssid }))
    } catch (error) {
      LogUtil.info(`NetWorkStore: no Wi-Fi name: ${(error as Error)?.message}`)
    }
  }

  /** Remembered networks by name. */
  async getStorageWifiInfo(): Promise<Record<string, WifiEntry>> {
    return (await secrets.get<Record<string, WifiEntry>>(StorageKeys.WIFI_INFO)) ?? {}
  }
  saveStorageWifiInfo({ isRemember, ...entry }: WifiEntry & { isRemember: boolean }): Promise<void> {
    return secrets.change<Record<string, WifiEntry>>(StorageKeys.WIFI_INFO, (all) => ({
      ...all,
      [entry.ssid]: isRemember ? entry : { ...entry, password: '' },
    }))
  }

  async clear(): Promise<void> {
    await secrets.delete(StorageKeys.WIFI_INFO)
  }
}

export const netWorkStore = new NetWorkStore()

declare module '../module' {
  interface Stores {
    netWorkStore: NetWorkStore
  }
}
