/*
 * Shows an iPhone's user how to join a device's network and goes on by itself once the phone is on
 * one. The name in `netWorkStore` drives this: each change of it, and each return to the page,
 * runs the same check, which picks the pairing page by the kind of network.
 */
import { reaction } from 'mobx'
import { useEffect } from 'react'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { getIdFromSSID, isDeviceHotspot, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { deviceHotspot } from '../../../core/config/pairing'
import type { ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { useHeader } from '../../../ui/page/Page'
import { JoinGuide } from './JoinGuide'
import { useCurrentWifi } from './useCurrentWifi'

/**
 * Only shows what such a name looks like, since the real one is unknown until the phone has joined
 * it.
 */
const sample = `${deviceHotspot}xxxxxxxxxx`

/** Guides an iPhone's user into the device's network, as iPhones don't let apps list the networks nearby. */
export default function IOSApGoConnectWifiScreen({ navigation, route }: ScreenProps<'IOSApGoConnectWifiScreen'>) {
  const { pairInfo } = route.params
  useHeader(navigation, I18n.t('AP_PAIR_MODE'))
  const isHidden = useCurrentWifi(navigation)
  useEffect(() => {
    const goOn = () => {
      const deviceSSID = netWorkStore.network.currentWifiSSID
      // The reaction keeps running while another page is in front, so without the focus check a
      // change of network there would open a pairing page.
      if (!isDeviceHotspot(deviceSSID) || !navigation.isFocused()) return
      // The joined network's name and id replace any that came with `pairInfo`.
      const joined = { ...pairInfo, deviceSSID, deviceid: getIdFromSSID(deviceSSID) }
      const page = isHAPORNXWiFiSSID(deviceSSID) ? 'IotCameraApPairingScreen' : 'IOSApPairingScreen'
      navigation.navigate(page, { pairInfo: joined })
    }
    // the phone may still be on the device's network from the last try
    const stops = [
      reaction(() => netWorkStore.network.currentWifiSSID, goOn, { fireImmediately: true }),
      navigation.addListener('focus', goOn),
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation, pairInfo])
  return (
    <JoinGuide
      title={I18n.t('DEVICE_HASSHOWN_UP_CONNPLEASE')}
      isNamed
      text={I18n.t('CONNECT_HOTSPOT_NAMED')}
      ssid={sample}
      hasPassword
      isHidden={isHidden}
      bottom={<MainButton name={I18n.t('GO_TO_CONNECT_DEVCIE_SSID')} onPress={() => PairCheckUtil.goSetting()} />}
    />
  )
}
