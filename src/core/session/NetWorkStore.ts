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

/** Keeps the state of the phone's network. It counts as connected until the phone reports the opposite. */
class NetWorkStore {
  readonly network = observable({
    isNetConnected: true,
    type: 'wifi' as NetworkState['type'],
    currentWifiSSID: '',
    /** Identifies the router. Empty if the phone doesn't report it. */
    currentWifiBSSID: '',
  })

  /** Begins to follow the phone's network. Returns a function that stops this. */
  start(): () => void {
    return watchNetwork(({ isConnected, type }) => {
      runInAction(() => Object.assign(this.network, { isNetConnected: isConnected, type }))
      void this.getCurrentWifiInfo()
    })
  }

  /** Reads the name of the current Wi-Fi, which the phone reports only with the location permission. */
  async getCurrentWifiInfo(): Promise<void> {
    try {
      const { ssid = '', bssid = '' } = (await WifiInfoModule.getCurrentNetwork()) ?? {}
      runInAction(() => Object.assign(this.network, { currentWifiSSID: ssid, currentWifiBSSID: bssid }))
    } catch (error) {
      LogUtil.info(`NetWorkStore: no Wi-Fi name: ${(error as Error)?.message}`)
    }
  }

  /** The Wi-Fi networks that the user has entered for devices, by name. */
  async getStorageWifiInfo(): Promise<Record<string, WifiEntry>> {
    return (await secrets.get<Record<string, WifiEntry>>(StorageKeys.WIFI_INFO)) ?? {}
  }
  /** Stores a Wi-Fi network; its password only if `isRemember` is true. */
  saveStorageWifiInfo({ isRemember, ...entry }: WifiEntry & { isRemember: boolean }): Promise<void> {
    return secrets.change<Record<string, WifiEntry>>(StorageKeys.WIFI_INFO, (all) => ({
      ...all,
      [entry.ssid]: isRemember ? entry : { ...entry, password: '' },
    }))
  }

  /** Deletes the stored Wi-Fi networks, so that the next user finds no passwords. */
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
