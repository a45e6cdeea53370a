/*
 * Draws a mode's icon inside rings, with the mode's description below. The modes table supplies
 * the icon and the text, and isOn decides which theme colors are used and whether the rings move.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Rings } from '../../../ui/drawings/Rings'
import { QXText } from '../../../ui/text/QXText'
import { modes } from './modes'
import type { RadarMode } from './protocol'

/** Illustrates a mode. Animated while the mode is on. */
export function ModePicture({ mode, isOn }: { mode: RadarMode; isOn: boolean }) {
  const { highLightTextColor, descColor, cardLitBackgroundColor, veilColor } = getThemeColor(useQXColorScheme())
  const { Icon, desc } = modes[mode]
  // Rings and icon share this color, so both change together when the mode goes on or off.
  const color = isOn ? highLightTextColor : descColor
  return (
    <View style={{ alignItems: 'center' }}>
      <Rings size={170} color={color} tint={isOn ? cardLitBackgroundColor : veilColor} isMoving={isOn}>
        <Icon size={Size(84)} color={color} strokeWidth={1.6} />
      </Rings>
      <QXText role="body" style={{ textAlign: 'center', marginHorizontal: HorizontalSize(30) }}>
        {I18n.t(desc)}
      </QXText>
    </View>
  )
}
