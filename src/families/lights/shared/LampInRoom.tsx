import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import { View } from 'react-native'
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { useIsLow } from '../../../core/look/useIsLow'
import type { Picture } from '../../../things/templates/template'
import { glowColor } from '../../../ui/colour/lamplight'
import { Bluetooth } from '../../../ui/icons'
import type { Light } from '../../../ui/sliders/Lamp'

/** The opacity of the brightest halo in each colour scheme. */
const maxOpacity = { light: 0.85, dark: 0.78 }

/** The glow around a lamp, in its colour and brightness. */
function Halo({ light: { color, brightness }, size }: { light: Light; size: number }) {
  const id = useId()
  const glow = glowColor(color)
  const opacity = maxOpacity[useQXColorScheme()] * (0.25 + (0.75 * brightness) / 100)
  const reach = 34 + (16 * brightness) / 100
  const place = { position: 'absolute', top: '50%', left: '50%', marginTop: -size / 2, marginLeft: -size / 2 } as const
  return (
    <View aria-hidden style={[place, { width: size, height: size, pointerEvents: 'none' }]}>
      <Svg width={size} height={size} viewBox="0 0 100 100">
        <Defs>
          <RadialGradient id={id}>
            <Stop offset="0" stopColor={glow} stopOpacity={opacity} />
            <Stop offset="0.35" stopColor={glow} stopOpacity={opacity * 0.62} />
            <Stop offset="0.7" stopColor={glow} stopOpacity={opacity * 0.16} />
            <Stop offset="1" stopColor={glow} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={50} cy={50} r={reach} fill={`url(#${id})`} />
      </Svg>
    </View>
  )
}

interface Props {
  picture: Picture
  /**
   * Returns the lamp's light; undefined while it is off. A function, so that only the lamp is rendered again while a
   * finger moves, not the whole page.
   */
  getLight(): Light | undefined
  /** Sizes of the drawing and of its glow; they follow the page's height unless they are given. */
  size?: number
  reach?: number
  /** The lamp takes Bluetooth advertisements and never answers. */
  onlyListens?: boolean
}

function BluetoothMark() {
  const styles = markStyles.use()
  return (
    <View style={styles.mark}>
      <Bluetooth size={HorizontalSize(34)} color={styles.icon.color} />
    </View>
  )
}

/** The drawing of a lamp on its page, with a halo while it is on. */
export const LampInRoom = observer(function LampInRoom({ picture: Lamp, getLight, onlyListens, ...given }: Props) {
  const light = getLight()
  const low = useIsLow()
  const { size = Size(low ? 160 : 320), reach = Size(low ? 420 : 800) } = given
  return (
    <View>
      {light && <Halo light={light} size={reach} />}
      <View style={{ position: 'relative' }}>
        <Lamp size={size} on={Boolean(light)} light={light} />
        {onlyListens && <BluetoothMark />}
      </View>
    </View>
  )
})

const markStyles = createStyles((colors) => ({
  mark: {
    position: 'absolute',
    end: 0,
    bottom: HorizontalSize(12),
    width: HorizontalSize(64),
    height: HorizontalSize(64),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.buttonBackgroundColor,
  },
  icon: { color: colors.buttonTitleColor },
}))
