import { reaction } from 'mobx'
import { useEffect } from 'react'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { type Passwords, usePassword } from '../../../things/wifi/usePassword'
import { useLoaded } from '../../../ui/page/useLoaded'

/** Passwords from adding devices, if the user lets the app remember them. */
async function readPasswords(): Promise<Passwords> {
  if ((await DataStorageUtils.get<boolean>(StorageKeys.REMEMBER_PASSWORD)) === false) return {}
  const known = Object.values(await netWorkStore.getStorageWifiInfo())
  return Object.fromEntries(known.map(({ ssid, password }) => [ssid, password]))
}

/** The Wi-Fi that the phone is in, and its password. Only observers are rendered again when it changes. */
export function useOwnNetwork() {
  const { currentWifiSSID: ssid } = netWorkStore.network
  const { value: remembered = {} } = useLoaded('passwords', readPasswords)
  const [password, setPassword] = usePassword(ssid, remembered)
  useEffect(() => {
    void netWorkStore.getCurrentWifiInfo()
    return reaction(
      () => AppStateStore.appState,
      (state) => state === 'active' && void netWorkStore.getCurrentWifiInfo(),
    )
  }, [])
  return { ssid, password, setPassword }
}
