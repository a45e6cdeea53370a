import { reaction } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { phone } from '../../../native/phone'
import { askIPhone, type Asked, checkLocation, tellsWifiFreely } from './checkLocation'

const { network } = netWorkStore

/** Reads the phone's network again whenever it may have changed; whether the app may know its name. */
function useNetworkName(navigation: ScreenNavigation): boolean | undefined {
  const [isAllowed, setAllowed] = useState<boolean>()
  const asked = useRef<Asked>({ location: false })
  useEffect(() => {
    let isOpen = true
    let running: Promise<void> | undefined
    // the page may come to the front again while the user is still being asked
    const check = () =>
      (running ??= checkLocation(asked.current)
        .then((answer) => isOpen && setAllowed(answer))
        .catch((error: Error) => LogUtil.warn('ChooseWifiScreen ', 'location ', error?.message))
        .then(() => void (running = undefined)))
    void check()
    const stops = [
      navigation.addListener('focus', () => void check()),
      reaction(
        () => AppStateStore.appState,
        async (state) => {
          if (state !== 'active') return
          if (phone.isIOS && !tellsWifiFreely()) await askIPhone().catch(() => false)
          await netWorkStore.getCurrentWifiInfo()
        },
      ),
    ]
    return () => {
      isOpen = false
      stops.forEach((stop) => stop())
    }
  }, [navigation])
  return isAllowed
}

/** Whether passwords are remembered; so it is until the user decides otherwise. */
const isKept = async (): Promise<boolean> =>
  (await DataStorageUtils.get<boolean>(StorageKeys.REMEMBER_PASSWORD)) ?? true

/** The choice outlives the page. Unless it is taken, the password goes each time that the page is left. */
function useRemember(navigation: ScreenNavigation) {
  const [remembers, setRemembers] = useState(true)
  const latest = useRef(remembers)
  useEffect(() => {
    latest.current = remembers
  }, [remembers])
  useEffect(() => {
    void isKept().then(setRemembers)
    return navigation.addListener('blur', () => latest.current || netWorkStore.updateWifiPWD(''))
  }, [navigation])
  const choose = (next: boolean) => {
    setRemembers(next)
    void DataStorageUtils.save(StorageKeys.REMEMBER_PASSWORD, next)
  }
  return [remembers, choose] as const
}

/** The home Wi-Fi: the phone's own, with the password that was remembered, unless the user types another. */
export function useWifiForm(navigation: ScreenNavigation) {
  const isAllowed = useNetworkName(navigation)
  const [remembers, chooseRemember] = useRemember(navigation)
  const [ssid, setSsid] = useState('')
  const [isFast, setFast] = useState(false)
  useEffect(
    () =>
      reaction(
        () => network.currentWifiSSID,
        async (current) => {
          if (!current) return
          setSsid(current)
          netWorkStore.updateWifiPWD('')
          if (!(await isKept())) return
          const { [current]: known } = await netWorkStore.getStorageWifiInfo()
          if (known?.password && network.currentWifiSSID === current && !network.currentWifiPWD)
            netWorkStore.updateWifiPWD(known.password)
        },
        { fireImmediately: true },
      ),
    [],
  )
  useEffect(() => {
    let isWanted = true
    void PairCheckUtil.is5GWifi(ssid).then((answer) => isWanted && setFast(answer))
    return () => void (isWanted = false)
  }, [ssid])
  return { ssid, setSsid, isFast, isAllowed, remembers, chooseRemember }
}
