import { reaction } from 'mobx'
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
import { type Passwords, usePassword } from '../../../things/wifi/usePassword'
import { keepOnPhone } from '../../../ui/toasts/keepOnPhone'
import { isPasswordKept } from '../run/rememberWifi'
import { askIPhone, type Asked, checkLocation, isWifiNamePublic } from '../checkLocation'

/** Keeps the name of the phone's network up to date. Returns whether the app may know it. */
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
          if (phone.isIOS && !isWifiNamePublic()) await askIPhone().catch(() => false)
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

interface SavedWifi {
  /** Whether the user lets the app remember passwords. */
  remembers: boolean
  passwords: Passwords
}
async function readSavedWifi(): Promise<SavedWifi> {
  const reading = netWorkStore.getStorageWifiInfo().catch(() => ({})) // a locked keychain hides no fields
  const [remembers, known] = await Promise.all([isPasswordKept(), reading])
  const passwords = Object.fromEntries(Object.values(known).map(({ ssid, password }) => [ssid, password]))
  return { remembers, passwords }
}

/**
 * The Wi-Fi that the user has entered before: for the last try, or for another way of adding. `checksPassword`: a new number
 * after each try in which the device couldn't join it.
 */
export interface Tried {
  ssid: string
  password: string
  checksPassword?: number
}

/**
 * The fields for the home Wi-Fi that a new device is to join: what the user has typed, else the phone's own network with
 * the password that the app remembers. `name`: the network that the user has typed into another form. The component that
 * calls this must be an observer.
 */
export function useWifiForm(navigation: ScreenNavigation, tried?: Tried, name?: string) {
  const isAllowed = useNetworkName(navigation)
  /** What the app remembers. The fields wait for it, so that it never replaces what the user types. */
  const [saved, setSaved] = useState<SavedWifi>()
  const { currentWifiSSID } = netWorkStore.network
  const [typedName, setTypedName] = useState(name && name !== currentWifiSSID ? name : undefined)
  const [is5GHz, set5GHz] = useState(false)
  const ssid = typedName ?? (isDeviceHotspot(currentWifiSSID) ? '' : currentWifiSSID)
  // in the last try only the network's name may have been wrong
  const lastPassword = typedName && tried ? { [typedName]: tried.password } : {}
  const passwords = { ...lastPassword, ...(saved?.remembers && saved.passwords) }
  const [password, setPassword, isTyped] = usePassword(ssid, passwords, tried)
  useEffect(() => void readSavedWifi().then(setSaved), [])
  /** Without a name the phone's own network is used again. A typed password stays when only the name is corrected. */
  const setSsid = (name?: string) => {
    if (name && isTyped) setPassword(password, name)
    setTypedName(name)
  }
  /** Clears the password when the page is left, if the app isn't to remember it. */
  const forgetPassword = useRef(() => undefined as void)
  useEffect(() => {
    forgetPassword.current = () => void (saved?.remembers === false && setPassword(''))
  })
  useEffect(() => navigation.addListener('blur', () => forgetPassword.current()), [navigation])
  useEffect(() => {
    let isWanted = true
    void PairCheckUtil.is5GWifi(ssid).then((answer) => isWanted && set5GHz(answer))
    return () => void (isWanted = false)
  }, [ssid])
  /** Stores whether the app is to remember passwords. */
  const chooseRemember = (remembers: boolean) => {
    if (!remembers) setPassword(password) // the device still needs it: the field is cleared when the user leaves
    setSaved({ passwords: {}, ...saved, remembers })
    void keepOnPhone(() => DataStorageUtils.save(StorageKeys.REMEMBER_PASSWORD, remembers))
  }
  return {
    ssid,
    password,
    setSsid,
    setPassword: (text: string) => setPassword(text),
    saved,
    chooseRemember,
    is5GHz,
    isAllowed,
  }
}
