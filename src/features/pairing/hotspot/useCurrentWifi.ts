import { useEffect, useState } from 'react'
import { homeWifiPolls } from '../../../core/config/pairing'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { mayKnowWifi } from '../checkLocation'

const { network } = netWorkStore

/**
 * While the page is in front it knows which network the phone is on: the user changes it in the phone's settings. True when
 * the phone doesn't tell: then no guide can go on by itself.
 */
export function useCurrentWifi(navigation: ScreenNavigation): boolean {
  const [isHidden, setHidden] = useState(false)
  useEffect(() => {
    let isOpen = true
    const look = async () => {
      if (!navigation.isFocused()) return
      await netWorkStore.getCurrentWifiInfo()
      const hides = !network.currentWifiSSID && !(await mayKnowWifi())
      if (isOpen) setHidden(hides)
    }
    const tick = () => void look().catch(() => undefined)
    tick()
    const timer = setInterval(tick, homeWifiPolls.interval)
    return () => {
      isOpen = false
      clearInterval(timer)
    }
  }, [navigation])
  return isHidden
}
