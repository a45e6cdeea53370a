import { reaction } from 'mobx'
import { useEffect } from 'react'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'

/** Follows the phone from network to network. A password belongs to one of them and goes with it, and with the page. */
export function useOwnNetwork(): void {
  useEffect(() => {
    void netWorkStore.getCurrentWifiInfo()
    const forget = () => netWorkStore.updateWifiPWD('')
    const stops = [
      reaction(() => netWorkStore.network.currentWifiSSID, forget, { fireImmediately: true }),
      reaction(
        () => AppStateStore.appState,
        (state) => state === 'active' && void netWorkStore.getCurrentWifiInfo(),
      ),
      forget,
    ]
    return () => stops.forEach((stop) => stop())
  }, [])
}
