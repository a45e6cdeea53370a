/*
 * Draws two shapes filled with colours of the current scheme and pins them to the top start corner
 * of the box around them. The badge takes no touches and is hidden from screen readers, so presses
 * reach what lies beneath.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { getMirror } from '../../../ui/touch/QXImage'

/** Marks the entry for adding devices of newly supported makers: a folded corner with a spark. */
export function NewPlatformBadge({ style }: { style?: StyleProp<ViewStyle> }) {
  const { highLightTextColor, buttonTitleColor } = getThemeColor(useQXColorScheme())
  // The view box keeps the unscaled 80 by 82, so the paths' coordinates hold whatever size comes
  // out here.
  const [width, height] = [HorizontalSize(80), VerticalSize(82)]
  return (
    <View aria-hidden style={[{ position: 'absolute', top: 0, start: 0, width, height, pointerEvents: 'none' }, style]}>
      <Svg width={width} height={height} viewBox="0 0 80 82" style={getMirror(true)}>
        <Path d="M0 0H50L0 50Z" fill={highLightTextColor} />
        <Path d="M16 6L18.6 13.4L26 16L18.6 18.6L16 26L13.4 18.6L6 16L13.4 13.4Z" fill={buttonTitleColor} />
      </Svg>
    </View>
  )
}
