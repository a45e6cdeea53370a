/*
 * Paints the same house on a shield twice, one layer above the other, and shows the armed state by
 * fading the upper, lit layer over the resting one. The lower layer stays drawn throughout, so a
 * change of state needs no swap of pictures. The style sheet supplies the colours too: its `rest`
 * and `lit` entries aren't applied to a view, but only read for the SVG attributes.
 */
import { Animated, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { useFade } from '../../../ui/small/useFade'

/**
 * These paths and the signs use the 200 by 200 units of the `viewBox` in `Layer`, so they scale
 * with the picture. The shield spans 24 to 176 across, centred on 100.
 */
const shield =
  'M100 12 C 122 28 148 35 176 36 V 92 C 176 142 146 172 100 190 C 54 172 24 142 24 92 V 36 C 52 35 78 28 100 12 Z'
const house = 'M62 104 L100 70 L138 104 M73 96 V136 H127 V96'

interface LayerProps {
  fill: string
  edge: string
  mark: string
  /** The path of an open door, or of a tick. */
  sign: string
}
const Layer = ({ fill, edge, mark, sign }: LayerProps) => (
  <Svg width="100%" height="100%" viewBox="0 0 200 200">
    <Path d={shield} fill={fill} stroke={edge} strokeWidth={5} strokeLinejoin="round" />
    <Path d={house} fill="none" stroke={mark} strokeWidth={8} strokeLinecap="round" strokeLinejoin="round" />
    <Path d={sign} fill="none" stroke={mark} strokeWidth={8} strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
)

/** A large shield that shows whether the home is guarded; pale while that is uncertain. */
export function ShieldPicture({ isArmed, isPale }: { isArmed: boolean; isPale?: boolean }) {
  const styles = shieldStyles.use()
  const armed = useFade(isArmed, 600)
  // Serves as both fill and edge. At full opacity the lit shield therefore covers the resting one
  // with its outline and its door, and only the tick remains.
  const lit = styles.lit.backgroundColor as string
  return (
    <View aria-hidden style={[styles.picture, isPale && styles.pale]}>
      <Layer
        fill={styles.rest.backgroundColor as string}
        edge={styles.rest.borderColor as string}
        mark={styles.rest.color as string}
        sign="M100 136 V116"
      />
      <Animated.View style={[styles.layer, { opacity: armed }]}>
        <Layer fill={lit} edge={lit} mark={styles.lit.color as string} sign="M88 116 L97 125 L113 108" />
      </Animated.View>
    </View>
  )
}

const shieldStyles = createStyles((colors) => ({
  picture: { width: Size(340), height: Size(340) },
  pale: { opacity: 0.4 },
  layer: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  rest: { backgroundColor: colors.appForegroundColor, borderColor: colors.controlColor, color: colors.descColor },
  lit: { backgroundColor: colors.buttonBackgroundColor, color: colors.buttonTitleColor },
}))
