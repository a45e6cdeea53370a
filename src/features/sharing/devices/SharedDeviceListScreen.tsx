import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList, toText } from '../../../core/util/outside'
import { NamesPage } from './NamesPage'

/** The devices that a message speaks of. */
export default function SharedDeviceListScreen({ navigation, route }: ScreenProps<'SharedDeviceListScreen'>) {
  const devices = toList<{ name?: unknown } | null>(route.params?.itemParams?.message?.deviceList)
  const names = devices.map((device) => toText(device?.name))
  return <NamesPage navigation={navigation} title={I18n.t('HAS_SHARED_DEVICE')} names={names} />
}
