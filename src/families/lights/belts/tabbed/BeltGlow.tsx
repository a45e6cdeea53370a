import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import { useWindowDimensions, View } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { HorizontalSize, screenWidth } from '../../../../core/look/measures'
import { glowColor } from '../../../../ui/colour/lamplight'
import type { SceneLook } from '../../shared/lightScenes'
import { ScenePicture } from '../../shared/ScenePicture'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { type BeltLight, getShownLight } from '../protocol/useBeltDrag'
import { dark, getLook } from '../scenes/looks'

interface Props {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
  /** Has the user's present change. It is read here, so that the page around isn't rendered again. */
  drag?: { held: BeltLight | undefined }
}

interface StripProps extends Omit<SceneLook, 'icon'> {
  /** 0 to 1. */
  strength: number
}

const reach = 150
/** The LED strip at the top of its page, with its light below. */
export function GlowingStrip({ strength, ...look }: StripProps) {
  const id = useId()
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  const window = useWindowDimensions() // it follows a phone that is turned
  const [width, height] = [screenWidth(), HorizontalSize(reach)]
  const areEndsVisible = window.width > width
  return (
    <View aria-hidden style={{ height, pointerEvents: 'none' }}>
      <View style={{ opacity: strength }}>
        <ScenePicture {...look} {...{ width, height }} radius={0} isRunning />
      </View>
      <Svg width={width} height={height} style={{ position: 'absolute' }}>
        <Defs>
          <LinearGradient id={id} x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0" stopColor={deviceDetailBg} stopOpacity={0} />
            <Stop offset="0.08" stopColor={deviceDetailBg} stopOpacity={0.1} />
            <Stop offset="0.1" stopColor={deviceDetailBg} stopOpacity={0.45} />
            <Stop offset="0.5" stopColor={deviceDetailBg} stopOpacity={0.82} />
            <Stop offset="1" stopColor={deviceDetailBg} stopOpacity={1} />
          </LinearGradient>
          <LinearGradient id={`${id}ends`} x1="0" x2="1" y1="0" y2="0">
            <Stop offset="0" stopColor={deviceDetailBg} stopOpacity={1} />
            <Stop offset="0.2" stopColor={deviceDetailBg} stopOpacity={0} />
            <Stop offset="0.8" stopColor={deviceDetailBg} stopOpacity={0} />
            <Stop offset="1" stopColor={deviceDetailBg} stopOpacity={1} />
          </LinearGradient>
        </Defs>
        <Rect width={width} height={height} fill={`url(#${id})`} />
        {areEndsVisible && <Rect width={width} height={height} fill={`url(#${id}ends)`} />}
      </Svg>
    </View>
  )
}
/** Keeps the room while the strip is off, so that nothing jumps when it is turned on. */
export const NoGlow = () => <View style={{ height: HorizontalSize(reach) }} />

/** How strongly the drawn strip glows at this brightness, from 0 to 1. */
export const getStrength = (bright: number): number => 0.3 + (0.7 * bright) / 100

/** The strip at the top of a belt's page, in the belt's present light. */
export const BeltGlow = observer(function BeltGlow({ belt, drag }: Props) {
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  if (!belt.isOn() && !drag?.held) return <NoGlow />
  const { mode, color, temperature, bright } = getShownLight(belt, drag?.held)
  const {
    icon: _,
    colors,
    ...look
  } = getLook({
    mode,
    color,
    temperature,
    getParams: () => belt.getParams(),
    getCurrentSpeedAndIndexByMode: (one) => belt.getCurrentSpeedAndIndexByMode(one),
  })
  const isPlain = mode < beltModes.rhythm
  const toShownColor = (one: string) => (one === dark ? deviceDetailBg : isPlain ? glowColor(one) : one)
  return <GlowingStrip {...look} colors={colors.map(toShownColor)} strength={isPlain ? getStrength(bright) : 1} />
})
