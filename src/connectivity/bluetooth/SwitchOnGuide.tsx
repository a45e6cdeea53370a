/*
 * Draws a phone outline with six round switches, the Bluetooth one lit, and an arrow and caption
 * for the swipe that reveals them. One platform check picks the switches' position, the arrow's
 * direction and the text, so they always agree. `SwitchOnGuide` only creates the element, so the
 * hook in `Guide` runs when React renders it, not when the function is called.
 */
import { View } from 'react-native'
import Svg, { Circle, G, Path, Rect } from 'react-native-svg'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { phone } from '../../native/phone'
import { useTones } from '../../ui/drawings/tones'
import { QXText } from '../../ui/text/QXText'

/** SVG props of drawn lines. */
const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const

/** Shows how to switch on Bluetooth in the phone's quick settings. */
function Guide() {
  const { t } = useTones()
  // On Android the switches stay at y 24 and 40, above an arrow pointing down. Otherwise the group
  // moves by 44, to 68 and 84, below an arrow pointing up.
  const isFromAbove = phone.isAndroid
  return (
    <View style={{ alignItems: 'center', gap: VerticalSize(30) }}>
      <Svg width={HorizontalSize(300)} height={HorizontalSize(240)} viewBox="0 0 150 120" aria-hidden>
        <Rect x={45} y={2} width={60} height={116} rx={12} fill={t.tool} />
        <Rect x={50} y={8} width={50} height={104} rx={8} fill={t.wall} />
        <G y={isFromAbove ? 0 : 44}>
          {[60, 75, 90].flatMap((x, column) =>
            [24, 40].map((y, row) => (
              <Circle key={`${x} ${y}`} cx={x} cy={y} r={5.5} fill={column === 1 && !row ? t.lamp : t.unlit} />
            )),
          )}
          <Path d="M72.6 21.4L77.4 26.4L75 29V19L77.4 21.6L72.6 26.6" {...line} stroke={t.tool} strokeWidth={1.2} />
        </G>
        <Path
          d={isFromAbove ? 'M75 62V92M67 84L75 92L83 84' : 'M75 58V28M67 36L75 28L83 36'}
          {...line}
          stroke={t.tool}
          strokeWidth={4}
        />
      </Svg>
      <QXText role="body" style={{ textAlign: 'center' }}>
        {I18n.t(isFromAbove ? 'SWIPE_DOWN_ENABLE_BLE' : 'SWIPE_UP_FROM_BOTTOM_ENABLE_BLE')}
      </QXText>
    </View>
  )
}
/** Returns the guide as an element, for the body of a dialog. */
export const SwitchOnGuide = () => <Guide />
