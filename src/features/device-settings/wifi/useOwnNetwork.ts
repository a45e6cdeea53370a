import { reaction } from 'mobx'
import { useEffect } from 'react'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'

const { network } = netWorkStore

/** The one that the user has let the app remember when a device was added in this network. */
async function findPassword(ssid: string): Promise<string | undefined> {
  if (!ssid || (await DataStorageUtils.get<boolean>(StorageKeys.REMEMBER_PASSWORD)) === false) return undefined
  return (await netWorkStore.getStorageWifiInfo())[ssid]?.password
}

/** Follows the phone from network to network. A password belongs to one of them and goes with it, and with the page. */
export function useOwnNetwork(): void {
  useEffect(() => {
    let isOpen = true
    void netWorkStore.getCurrentWifiInfo()
    const forget = () => netWorkStore.updateWifiPWD('')
    const follow = async (ssid: string, before?: string) => {
      if (before !== '') forget() // its name may come late, after the user has begun to type
      const password = await findPassword(ssid)
      const isWanted = isOpen && network.currentWifiSSID === ssid && !network.currentWifiPWD
      if (password && isWanted) netWorkStore.updateWifiPWD(password)
    }
    const stops = [
      reaction(() => network.currentWifiSSID, follow, { fireImmediately: true }),
      reaction(
        () => AppStateStore.appState,
        (state) => state === 'active' && void netWorkStore.getCurrentWifiInfo(),
      ),
      forget,
    ]
    return () => {
      isOpen = false
      stops.forEach((stop) => stop())
    }
  }, [])
}
