import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { Wifi } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

/** Nobody answers the call: leads back to the Wi-Fi that is being sent. */
export function WifiDoubt({ ssid, onPress }: { ssid: string; onPress(): void }) {
  const styles = doubtStyles.use()
  return (
    <View style={styles.wide}>
      <Group>
        <Row
          icon={Wifi}
          name={I18n.t('PAIR_WIFI_DOUBT', { ssid })}
          description={I18n.t('PAIR_WIFI_DOUBT_TEXT')}
          onPress={onPress}
        />
      </Group>
    </View>
  )
}

const doubtStyles = createStyles(() => ({ wide: { alignSelf: 'stretch' } }))
