import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { tryAgain } from '../run/leave'
import { WifiDoubt } from '../run/WifiDoubt'
import type { FoundDevices } from './FoundDevices'
import type { HomeWifi } from './PairProgress'
import { askToStop } from './questions'

interface Props {
  found: FoundDevices
  navigation: ScreenNavigation
  /** The Wi-Fi that devices are given. */
  wifi: HomeWifi
}

/** A device can't get on the home Wi-Fi, and none has shown that its password is right: leads back to that. */
export const RefusedWifi = observer(function RefusedWifi({ found, navigation, wifi }: Props) {
  const isRefused = found.devices.some(({ status, failure }) => status === 'reject' && failure === 'wifi')
  if (!isRefused || found.hasJoinedWifi) return null
  const checkWifi = () =>
    askToStop(found, () => {
      // the password is right after all, and what has been added has no name yet
      if (found.hasJoinedWifi) return ToastUtil.showToast(I18n.t('FOUND_MEANWHILE'))
      found.stop()
      tryAgain(navigation, wifi, { checksPassword: true })
    })
  return <WifiDoubt ssid={wifi.ssid} reason="PAIR_WIFI_REFUSED_TEXT" onPress={checkWifi} />
})
