import type { ScreenProps } from '../../../core/module'
import DeviceShareManage from './DeviceShareManage'
import { listDevicesOf } from './manage'
import PersonDevicesScreen from './PersonDevicesScreen'

/** What one person has of one device. */
export function OneDevice({ navigation, route }: ScreenProps<'ShareInfoManagerScreen'>) {
  const { shareInfoItem, thing } = route.params
  const params = { deviceid: thing.deviceid, apikey: shareInfoItem['apikey'] as string }
  return <DeviceShareManage navigation={navigation} route={{ ...route, params }} />
}

/** All that they have. */
export function AllDevices({ navigation, route }: ScreenProps<'ViewSharedDeviceScreen'>) {
  const apikey = route.params.shareInfoItem['apikey'] as string
  const params = { deviceid: listDevicesOf(apikey)[0]?.deviceid ?? '', apikey }
  return <PersonDevicesScreen navigation={navigation} route={{ ...route, params }} />
}
