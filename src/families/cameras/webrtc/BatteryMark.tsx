/*
 * Draws a small rounded label with a battery icon and the level in percent, read out as one
 * sentence by a screen reader.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { BatteryFull, BatteryLow, BatteryMedium } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/**
 * White in each theme, since the mark lies on video and brings its own dark, half-transparent
 * ground.
 */
const sign = { size: 18, color: 'white', strokeWidth: 1.8 }
/** In percent. */
const levels = { half: 50, low: 30 }

/** The camera's battery level, drawn on the picture. */
export function BatteryMark({ percent }: { percent: number }) {
  const styles = markStyles.use()
  // Both bounds belong to the higher icon: 50 shows the full battery, 49 and 30 the medium one, 29
  // the low one.
  return (
    <View accessible accessibilityLabel={I18n.t('CAMERA_BATTERY', { percent })} style={styles.mark}>
      {percent >= levels.half ? (
        <BatteryFull {...sign} />
      ) : percent >= levels.low ? (
        <BatteryMedium {...sign} />
      ) : (
        <BatteryLow {...sign} />
      )}
      <QXText role="small" digits style={styles.words}>
        {writePercent(percent)}
      </QXText>
    </View>
  )
}

/**
 * Uses no theme colors, to match the fixed white of the icon.
 */
const markStyles = createStyles(() => ({
  mark: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(8),
    paddingVertical: HorizontalSize(6),
    paddingHorizontal: HorizontalSize(16),
    borderRadius: radius.round,
    backgroundColor: 'rgba(16,19,23,0.55)',
  },
  words: { color: 'white' },
}))
