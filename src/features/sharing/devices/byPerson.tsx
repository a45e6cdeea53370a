import type { ScreenProps } from '../../../core/module'
import DeviceShareManage from './DeviceShareManage'
import { listDevicesOf } from './manage'
import PersonDevicesScreen from './PersonDevicesScreen'

/** Shows one device that is shared with a person, for callers that pass the person's whole record. */
export function OneSharedDeviceScreen({ navigation, route }: ScreenProps<'ShareInfoManagerScreen'>) {
  const { shareInfoItem, thing } = route.params
  const params = { deviceid: thing.deviceid, apikey: shareInfoItem['apikey'] as string }
  return <DeviceShareManage navigation={navigation} route={{ ...route, params }} />
}

/** Shows all devices that are shared with a person, for callers that pass the person's whole record. */
export function SharedDevicesScreen({ navigation, route }: ScreenProps<'ViewSharedDeviceScreen'>) {
  const apikey = route.params.shareInfoItem['apikey'] as string
  const params = { deviceid: listDevicesOf(apikey)[0]?.deviceid ?? '', apikey }
  return <PersonDevicesScreen navigation={navigation} route={{ ...route, params }} />
}
