import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { Wifi } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

interface Props {
  ssid: string
  /** The text that says why the password may be wrong. */
  reason?: 'PAIR_WIFI_DOUBT_TEXT' | 'PAIR_WIFI_REFUSED_TEXT'
  onPress(): void
}

/** A row that says that the Wi-Fi password may be wrong, and leads back to it. */
export const WifiDoubtRow = ({ ssid, reason = 'PAIR_WIFI_DOUBT_TEXT', onPress }: Props) => (
  <Row icon={Wifi} name={I18n.t('PAIR_WIFI_DOUBT', { ssid })} description={I18n.t(reason)} onPress={onPress} />
)
/** `WifiDoubtRow` for pages without a list of devices. */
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
