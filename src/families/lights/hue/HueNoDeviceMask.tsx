/*
 * Shows a centred notice with a list of things to check and, below it, a hint. It takes no props
 * and reads no lamp's state, so whoever renders it decides when it applies.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Check } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'

/**
 * Text keys, shown in this order. Each is also the React key of its line, so none may occur twice.
 */
const checks = [
  'YOUR_PHONE_CONNECT_SAME_WIFI',
  'NETWORK_CONNECT_BRIDGE_NORMAL',
  'PHILIP_CURRENT_AVAILABLE',
  'HUE_APP_CONTROL_NORMALLY',
] as const

/** Lists possible reasons why a lamp behind a bridge can't be reached. */
export function HueNoDeviceMask() {
  const styles = maskStyles.use()
  return (
    <View style={styles.mask}>
      <EmptyState
        drawing="offline"
        title={I18n.t('NO_DEVICE_FOUND')}
        desc={I18n.t('PLEASE_CHECK')}
        style={styles.head}
      />
      <View style={styles.list}>
        {checks.map((key) => (
          <View key={key} style={styles.line}>
            <Check size={HorizontalSize(32)} color={styles.mark.color} />
            <QXText role="body" style={styles.text}>
              {I18n.t(key)}
            </QXText>
          </View>
        ))}
        <QXText role="note">{I18n.t('STILL_RELINK_PHILIP_HUE_ACCOUNT')}</QXText>
      </View>
    </View>
  )
}

/**
 * `mark` isn't given to a view: only its colour is read, for the icon. `flexShrink` lets a long
 * text wrap beside the icon instead of running past the edge.
 */
const maskStyles = createStyles((colors) => ({
  mask: { flexGrow: 1, justifyContent: 'center' },
  head: { flexGrow: 0 },
  list: { gap: VerticalSize(20), paddingHorizontal: HorizontalSize(40) },
  line: { flexDirection: 'row', gap: HorizontalSize(18) },
  mark: { color: colors.highLightTextColor },
  text: { flexShrink: 1 },
}))
