/*
 * Shows a drop and a fixed sentence side by side. It reads no device state, so the caller decides
 * when it is true and should appear.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Droplet } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/** Says that there is enough water in the tank. */
export function WaterLine() {
  const styles = lineStyles.use()
  return (
    <View style={styles.water}>
      <Droplet size={HorizontalSize(34)} color={styles.full.color as string} />
      <QXText role="note" style={styles.full}>
        {I18n.t('HUMIDIFIER_WATER_FULL')}
      </QXText>
    </View>
  )
}

/**
 * `full` serves twice: as the style of the text and as the source of the icon's colour.
 */
const lineStyles = createStyles((_, scheme) => ({
  water: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(10) },
  full: { color: scheme === 'dark' ? '#8FDD76' : '#2F7D1C' },
}))
