import { useEffect } from 'react'
import { homeWifiPolls } from '../../../core/config/pairing'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'

/** While the page is in front it knows which network the phone is on: the user changes it in the phone's settings. */
export function useCurrentWifi(navigation: ScreenNavigation): void {
  useEffect(() => {
    const look = () => void (navigation.isFocused() && netWorkStore.getCurrentWifiInfo())
    look()
    const timer = setInterval(look, homeWifiPolls.interval)
    return () => clearInterval(timer)
  }, [navigation])
}
