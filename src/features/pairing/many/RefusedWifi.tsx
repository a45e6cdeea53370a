import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { toast } from '../../../ui/toasts/ToastUtil'
import { tryAgain } from '../run/leave'
import { WifiDoubtRow } from '../run/WifiDoubt'
import type { FoundDevices } from './FoundDevices'
import type { FoundDevice, HomeWifi } from './PairProgress'
import { askToStop } from './questions'

interface Props {
  found: FoundDevices
  navigation: ScreenNavigation
  /** The Wi-Fi that devices are given. */
  wifi: HomeWifi
}

/** Whether the device couldn't join the home Wi-Fi. A camera can't report that: it isn't heard again. */
export const isRefusedByWifi = ({ status, failure }: FoundDevice): boolean =>
  status === 'reject' && (failure === 'wifi' || failure === 'unheard')

/** Leads back to the Wi-Fi password if a device couldn't join, and no other has shown that the password is right. */
export const RefusedWifi = observer(function RefusedWifi({ found, navigation, wifi }: Props) {
  if (!found.devices.some(isRefusedByWifi) || found.hasJoinedWifi) return null
  const checkWifi = () =>
    askToStop(found, () => {
      // the password is right after all, and what has been added has no name yet
      if (found.hasJoinedWifi) return toast('FOUND_MEANWHILE')
      found.stop()
      tryAgain(navigation, wifi, { checksPassword: true, added: found.getAdded() })
    })
  return <WifiDoubtRow ssid={wifi.ssid} reason="PAIR_WIFI_REFUSED_TEXT" onPress={checkWifi} />
})
