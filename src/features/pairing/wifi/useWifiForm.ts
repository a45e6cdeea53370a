import { action, observable, observableRef, reaction, runInAction } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { isDeviceHotspot } from '../../../connectivity/pairing/wifiNames'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { phone } from '../../../native/phone'
import { keepOnPhone } from '../../../ui/toasts/keepOnPhone'
import { isPasswordKept } from '../run/rememberWifi'
import { askIPhone, type Asked, checkLocation, tellsWifiFreely } from '../checkLocation'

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

interface Kept {
  remembers: boolean
  /** By network. */
  passwords: Record<string, string>
}
async function readKept(): Promise<Kept> {
  const [remembers, known] = await Promise.all([isPasswordKept(), netWorkStore.getStorageWifiInfo()])
  const passwords = Object.fromEntries(Object.values(known).map(({ ssid, password }) => [ssid, password]))
  return { remembers, passwords }
}

/** One above another: all write into the same password. */
const openForms = new Set<WifiForm>()

/** Which network is meant, and its password. What the user has typed wins over what the phone and the memory say. */
class WifiForm {
  @observable accessor ssid = ''
  /** Read before there are fields: nothing is put into one that the user is in already. */
  @observableRef accessor kept: Kept | undefined = undefined
  private isTyped = false
  private isBackFromDevice = false
  /** The password that wasn't typed. */
  private offered = ''

  /** Follows the phone's network; answers how to stop. */
  start(): () => void {
    const typedBelow = openForms.size && network.currentWifiPWD
    openForms.add(this)
    netWorkStore.updateWifiPWD('')
    let stop: (() => void) | undefined = () => undefined
    void readKept().then((kept) => {
      if (!stop) return
      runInAction(() => (this.kept = kept))
      stop = reaction(() => network.currentWifiSSID, this.follow, { fireImmediately: true })
    })
    return () => {
      stop?.()
      stop = undefined
      openForms.delete(this)
      if (typedBelow && openForms.size) netWorkStore.updateWifiPWD(typedBelow)
    }
  }
  /** A pairing takes the phone to a device's network, and back to whichever it likes. */
  private readonly follow = (current: string): void => {
    if (isDeviceHotspot(current)) return void (this.isBackFromDevice = true)
    if (!current) return
    const isBack = this.isBackFromDevice
    this.isBackFromDevice = false
    const takesPlace = Boolean(this.ssid)
    if (this.isTyped || current === this.ssid || (takesPlace && isBack)) return
    this.setSsid(current)
    this.offer(takesPlace)
  }
  @action private setSsid(ssid: string): void {
    this.ssid = ssid
  }
  private offer(replaces: boolean): void {
    const { currentWifiPWD: password } = network
    if (!replaces && password && password !== this.offered) return
    this.offered = (this.kept?.remembers && this.kept.passwords[this.ssid]) || ''
    netWorkStore.updateWifiPWD(this.offered)
  }

  type = (ssid: string): void => {
    this.isTyped = Boolean(ssid)
    this.setSsid(ssid)
    this.offer(false)
  }
  /** The user is going to choose another network on the phone. */
  followAgain(): void {
    this.isTyped = this.isBackFromDevice = false
  }
  /** The choice outlives the page. */
  chooseRemember = (remembers: boolean): void => {
    runInAction(() => (this.kept = { passwords: {}, ...this.kept, remembers }))
    void keepOnPhone(() => DataStorageUtils.save(StorageKeys.REMEMBER_PASSWORD, remembers))
  }
}

/** The home Wi-Fi: the phone's own, with the password that was remembered, unless the user types another. */
export function useWifiForm(navigation: ScreenNavigation) {
  const isAllowed = useNetworkName(navigation)
  const [form] = useState(() => new WifiForm())
  const [isFast, setFast] = useState(false)
  const { ssid } = form
  useEffect(() => form.start(), [form])
  useEffect(
    // unless it may be remembered, the password goes each time that the page is left
    () => navigation.addListener('blur', () => form.kept?.remembers === false && netWorkStore.updateWifiPWD('')),
    [navigation, form],
  )
  useEffect(() => {
    let isWanted = true
    void PairCheckUtil.is5GWifi(ssid).then((answer) => isWanted && setFast(answer))
    return () => void (isWanted = false)
  }, [ssid])
  return { form, isFast, isAllowed }
}
