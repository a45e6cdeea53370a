import { StyleSheet } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { type Drawing, getMirror } from '../../../ui/touch/QXImage'

/** Two soft shapes in the free corner of a card, on a field of 340 by 255. */
const shapes = [
  ['M340 95a160 160 0 0 0-160 160h160z', 'M340 165a90 90 0 0 0-90 90h90z'],
  ['M160 255c40-90 110-40 180-130v130z', 'M230 255c40-50 70-20 110-70v70z'],
  ['M340 60a100 100 0 0 0 0 200z', 'M340 105a55 55 0 0 0 0 110z'],
  ['M150 255c60-70 110-70 190-40v40z', 'M215 255c40-80 80-100 125-100v100z'],
]

/** Backgrounds for the cards of tap scenes, used in turn so that neighbouring cards differ. */
export const cardBackgrounds = shapes.map(
  (paths): Drawing =>
    function CardBackground() {
      const { highLightTextColor } = getThemeColor(useQXColorScheme())
      return (
        <Svg
          width="100%"
          height="100%"
          viewBox="0 0 340 255"
          preserveAspectRatio="xMaxYMax slice"
          style={[StyleSheet.absoluteFill, getMirror(true)]}
        >
          {paths.map((path) => (
            <Path key={path} d={path} fill={highLightTextColor} fillOpacity={0.045} />
          ))}
        </Svg>
      )
    },
)
