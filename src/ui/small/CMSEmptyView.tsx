/*
 * Shows a drawn page with a minus sign in place of content. `CMSEmptyView` centres the drawing in
 * the space of its parent and gives it a spoken name, while `CMSEmptyPicture` takes its colours
 * from the present scheme.
 */
import { View } from 'react-native'
import Svg, { Circle, G, Path, Rect } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'

/** A page with nothing written on it. */
function CMSEmptyPicture() {
  const colors = getThemeColor(useQXColorScheme())
  // Set once on the group, from which the page and its lines inherit it. `as const` keeps `round`
  // a literal type, which the props for cap and join need.
  const line = { stroke: colors.disableColor, strokeWidth: 3, strokeLinecap: 'round', strokeLinejoin: 'round' } as const
  // All shapes are placed in a box of 148 by 110 units, half the numbers given for width and
  // height.
  return (
    <Svg width={HorizontalSize(296)} height={VerticalSize(220)} viewBox="0 0 148 110" fill="none">
      <Circle cx="74" cy="52" r="46" fill={colors.introImgBackcolor} />
      <G {...line}>
        <Rect x="48" y="22" width="52" height="66" rx="7" fill={colors.appForegroundColor} />
        <Path d="M59 39h30M59 50h30M59 61h16" />
      </G>
      <Circle
        cx="99"
        cy="81"
        r="13"
        fill={colors.appForegroundColor}
        stroke={colors.highLightTextColor}
        strokeWidth="3"
      />
      <Path d="M94 81h10" stroke={colors.highLightTextColor} strokeWidth="3" strokeLinecap="round" />
    </Svg>
  )
}

/** Stands where content from the service is missing. */
export const CMSEmptyView = () => (
  <View
    accessibilityRole="image"
    accessibilityLabel={I18n.t('CONTENT_MISSING')}
    style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}
  >
    <CMSEmptyPicture />
  </View>
)
