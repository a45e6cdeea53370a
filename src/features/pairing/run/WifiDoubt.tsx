import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { Wifi } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

interface Props {
  ssid: string
  /** Why the password may be wrong; devices that only hear it say nothing. */
  reason?: 'PAIR_WIFI_DOUBT_TEXT' | 'PAIR_WIFI_REFUSED_TEXT'
  onPress(): void
}

/** No device gets on the Wi-Fi that is being sent: leads back to its password. */
export const WifiDoubtRow = ({ ssid, reason = 'PAIR_WIFI_DOUBT_TEXT', onPress }: Props) => (
  <Row icon={Wifi} name={I18n.t('PAIR_WIFI_DOUBT', { ssid })} description={I18n.t(reason)} onPress={onPress} />
)
/** The same where there is no list of devices in which it could stand. */
export function WifiDoubt(props: Props) {
  const styles = doubtStyles.use()
  return (
    <View style={styles.wide}>
      <Group>
        <WifiDoubtRow {...props} />
      </Group>
    </View>
  )
}

const doubtStyles = createStyles(() => ({ wide: { alignSelf: 'stretch' } }))
