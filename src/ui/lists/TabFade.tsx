import { useId } from 'react'
import { View } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import { I18n } from '../../core/texts/I18n'

/** No wider than the gap after a name, so that the last name isn't faded. */
const fadeWidth = 14

/** Fades out the names of scrolling tabs towards the buttons beside them, instead of cutting them. */
export function TabFade({ color }: { color: string }) {
  const id = useId() // each tab of the app has one: a browser would take the colours of the first, also when it is hidden
  const [from, to] = I18n.isRTL() ? ['1', '0'] : ['0', '1']
  return (
    <View
      style={{ position: 'absolute', start: -fadeWidth, top: 0, bottom: 0, width: fadeWidth, pointerEvents: 'none' }}
    >
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={id} x1={from} x2={to} y1="0" y2="0">
            <Stop offset="0" stopColor={color} stopOpacity="0" />
            <Stop offset="1" stopColor={color} stopOpacity="1" />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  )
}
