import { useEffect, useState } from 'react'
import { getDefaultAccess } from '../../../connectivity/pairing/accessData'
import { hidesWifiName } from '../../../connectivity/pairing/locationDialog'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import { homeWifiPolls } from '../../../core/config/pairing'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { mayKnowWifi } from '../checkLocation'

const { network } = netWorkStore
const answerTimeout = 1000

/** Whether the phone is on a device's own network. If the network's name is hidden, it looks for the device there. */
export async function isAtDevice(deviceIp = getDefaultAccess().deviceIp): Promise<boolean> {
  const { currentWifiSSID } = network
  if (currentWifiSSID) return isDeviceHotspot(currentWifiSSID)
  return Boolean(await PairHttpUtil.doGetRequestFromDevice(`http://${deviceIp}/device`, undefined, answerTimeout))
}

/**
 * Reads the phone's network every few seconds while the page is in front, as the user changes it in the phone's settings.
 * Returns whether the phone hides the network's name: then the page can't go on by itself.
 */
export function useCurrentWifi(navigation: ScreenNavigation): boolean {
  const [isHidden, setHidden] = useState(false)
  useEffect(() => {
    let isOpen = true
    const look = async () => {
      if (!navigation.isFocused()) return
      await netWorkStore.getCurrentWifiInfo()
      const hides = hidesWifiName() || (!network.currentWifiSSID && !(await mayKnowWifi()))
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
