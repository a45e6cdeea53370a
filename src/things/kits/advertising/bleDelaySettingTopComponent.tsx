/*
 * Draws a small pill with a pointer icon and a translated hint. It takes no props and handles no
 * touches; its look comes from theme-dependent styles.
 */
import { colord } from 'colord'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Pointer } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/** Shown above a switch that runs countdowns by Bluetooth: a long press on it opens them. */
export function BleDelaySettingTopComponent() {
  // The icon takes its colour from the text style, so changing that style recolours both.
  const styles = chipStyles.use()
  return (
    <View style={styles.chip}>
      <Pointer size={HorizontalSize(30)} color={styles.text.color} />
      <QXText role="small" style={styles.text}>
        {I18n.t('BLE_LONG_PRESS_TEXT')}
      </QXText>
    </View>
  )
}

/**
 * Border and fill are the text colour at 35% and 10% opacity, so they follow the theme without
 * colours of their own. `flexShrink` lets a long translation wrap beside the icon.
 */
const chipStyles = createStyles((colors) => ({
  chip: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(12),
    marginTop: VerticalSize(16),
    paddingVertical: VerticalSize(12),
    paddingHorizontal: HorizontalSize(26),
    borderWidth: 1,
    borderRadius: radius.round,
    borderColor: colord(colors.tipsTextColor).alpha(0.35).toRgbString(),
    backgroundColor: colord(colors.tipsTextColor).alpha(0.1).toRgbString(),
  },
  text: { flexShrink: 1, color: colors.tipsTextColor },
}))
