/*
 * Picks a drawing for what a sensor detects and sets it inside `Rings`. `StatePicture` derives the
 * colours from alarm and trigger, then hands the colour and `isTriggered` to the component found
 * in `figures`, which draws its active or its resting form. Door, water and smoke also move by
 * themselves; the other figures just change their drawing.
 */
import type { ReactNode } from 'react'
import { Animated } from 'react-native'
import Svg, { Circle, Path, Rect } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { Size } from '../../../core/look/measures'
import type { SensorState } from '../../../things/kits/readings/states'
import { LtrView } from '../../../ui/small/LtrView'
import { useFade } from '../../../ui/small/useFade'
import { Rings } from '../../../ui/drawings/Rings'
import { useLoop } from '../../../ui/small/useLoop'

/** What a sensor detects, which decides on its picture. */
export type PictureKind = SensorState['picture'] | 'button'
interface FigureProps {
  color: string
  isTriggered: boolean
}

/**
 * The canvas is 200 wide and its viewBox 100, so one unit of a drawing is two units of `Size`. The
 * leaf of the door is placed by this ratio.
 */
const side = 200
const Canvas = ({ children }: { children: ReactNode }) => (
  <Svg width={Size(side)} height={Size(side)} viewBox="0 0 100 100">
    {children}
  </Svg>
)
/**
 * `as const` keeps "round" a literal type, which the SVG props ask for; as a plain string it
 * wouldn't fit them.
 */
const createStroke = (color: string, width = 6) =>
  ({ fill: 'none', stroke: color, strokeWidth: width, strokeLinecap: 'round', strokeLinejoin: 'round' }) as const

/** A person who walks by; at rest, an eye that watches. */
const Movement = ({ color, isTriggered }: FigureProps) => (
  <Canvas>
    {isTriggered ? (
      <>
        <Circle cx={57} cy={18} r={8.5} fill={color} />
        <Path d="M54 35 L48 58 L61 70 L63 88 M48 58 L42 73 L29 86" {...createStroke(color, 8)} />
        <Path d="M53 36 L66 48 L77 46 M52 36 L38 42 L33 55" {...createStroke(color, 7)} />
      </>
    ) : (
      <>
        <Path d="M14 50 Q50 14 86 50 Q50 86 14 50 Z" {...createStroke(color)} />
        <Circle cx={50} cy={50} r={10} fill={color} />
      </>
    )}
  </Canvas>
)

/** A door that opens and closes. */
function Door({ color, isTriggered }: FigureProps) {
  const opening = useFade(isTriggered, 240)
  // The leaf turns up to 58 degrees around its left edge. Without `transformOrigin` it would turn
  // around its middle and leave the frame.
  const turn = opening.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '-58deg'] })
  // Half of these numbers are canvas units: the leaf starts at 28 and 15 and, being 44 by 73, ends
  // at 72 and 88. That fits between the posts, whose inner edges are at 27.5 and 72.5, so a change
  // to the frame's path or stroke needs new numbers here.
  const leaf = { position: 'absolute', left: Size(56), top: Size(30), transformOrigin: 'left' } as const
  return (
    <LtrView>
      <Canvas>
        <Path d="M25 90 V12 H75 V90 M10 90 H90" {...createStroke(color, 5)} />
      </Canvas>
      <Animated.View style={[leaf, { transform: [{ perspective: 600 }, { rotateY: turn }] }]}>
        <Svg width={Size(88)} height={Size(146)} viewBox="0 0 44 73">
          <Rect width={44} height={73} rx={2} fill={color} />
          <Circle cx={36} cy={38} r={3} fill="#FFFFFF" />
        </Svg>
      </Animated.View>
    </LtrView>
  )
}

/** A falling drop of water; a still one while everything is dry. */
function Water({ color, isTriggered }: FigureProps) {
  const fall = useLoop(isTriggered, 1800)
  // The drop fades in during the first 15 percent of the run and fades out during the last 20,
  // which hides its jump back to the top. The style is applied only while water is noticed.
  const style = {
    opacity: fall.interpolate({ inputRange: [0, 0.15, 0.8, 1], outputRange: [isTriggered ? 0 : 1, 1, 1, 0] }),
    transform: [{ translateY: fall.interpolate({ inputRange: [0, 1], outputRange: [0, Size(70)] }) }],
  }
  // The parent centres its content, so a margin of -70 lifts the drop by half of that. It falls
  // from 35 above the middle to 35 below it.
  return (
    <Animated.View style={isTriggered ? [style, { marginTop: Size(-70) }] : undefined}>
      <Canvas>
        <Path
          d="M50 12 C66 34 76 46 76 62 A26 26 0 0 1 24 62 C24 46 34 34 50 12 Z"
          {...(isTriggered ? { fill: color } : createStroke(color))}
        />
        {!isTriggered && <Path d="M39 61 L47 69 L62 53" {...createStroke(color)} />}
      </Canvas>
    </Animated.View>
  )
}

/** Smoke that rises. */
function Smoke({ color, isTriggered }: FigureProps) {
  const rise = useLoop(isTriggered, 2400)
  // The shift ends where it began, at 0, so the loop repeats without a jump. At rest the loop
  // stays at 0 and the same style moves nothing.
  const drift = {
    transform: [{ translateY: rise.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0, -Size(14), 0] }) }],
  }
  return (
    <Animated.View style={drift}>
      <Canvas>
        {isTriggered ? (
          <Path
            d="M30 84 q-12 -12 0 -24 t0 -24 t0 -20 M50 88 q-12 -12 0 -26 t0 -26 t0 -26 M70 84 q-12 -12 0 -24 t0 -24 t0 -20"
            {...createStroke(color, 7)}
          />
        ) : (
          <>
            <Path d="M50 12 L82 24 V50 C82 70 68 82 50 90 C32 82 18 70 18 50 V24 Z" {...createStroke(color)} />
            <Path d="M36 50 L46 60 L65 40" {...createStroke(color)} />
          </>
        )}
      </Canvas>
    </Animated.View>
  )
}

/** A person in the room, or the empty chair. */
const Presence = ({ color, isTriggered }: FigureProps) => (
  <Canvas>
    {isTriggered ? (
      <>
        <Circle cx={50} cy={32} r={16} fill={color} />
        <Path d="M18 86 A32 32 0 0 1 82 86 Z" fill={color} />
      </>
    ) : (
      <Path d="M32 14 V56 H70 V86 M32 56 V86 M32 14 H38" {...createStroke(color)} />
    )}
  </Canvas>
)

const Button = ({ color, isTriggered }: FigureProps) => (
  <Canvas>
    <Rect x={14} y={14} width={72} height={72} rx={22} {...createStroke(color)} />
    <Circle cx={50} cy={50} r={17} {...(isTriggered ? { fill: color } : createStroke(color))} />
  </Canvas>
)

/**
 * `StatePicture` looks up its figure here by `PictureKind`, so a new kind needs an entry, or there
 * is no component to render.
 */
const figures = { movement: Movement, door: Door, water: Water, smoke: Smoke, presence: Presence, button: Button }

interface Props {
  picture: PictureKind
  isTriggered: boolean
  isAlarm?: boolean
  /** The rings don't move: a press is over at once. */
  isQuiet?: boolean
}
/** A picture of a sensor's state. It moves while the sensor notices something. */
export function StatePicture({ picture, isTriggered, isAlarm, isQuiet }: Props) {
  const colors = getThemeColor(useQXColorScheme())
  const Figure = figures[picture]
  // Alarm goes before trigger: with `isAlarm` set, the error colour is used even if `isTriggered`
  // is false, though the figure still shows its resting form.
  const color = isAlarm ? colors.errorTextColor : isTriggered ? colors.highLightTextColor : colors.descColor
  // The appended "22" is the alpha part of a hex colour, about 13 percent opaque. It works only
  // while `errorTextColor` is written as "#RRGGBB".
  const tint = isAlarm ? `${colors.errorTextColor}22` : isTriggered ? colors.cardLitBackgroundColor : colors.veilColor
  // `isQuiet` holds back the rings alone; the figure still gets `isTriggered`, so a pressed button
  // is drawn filled.
  return (
    <Rings {...{ color, tint }} isMoving={isTriggered && !isQuiet}>
      <Figure {...{ color, isTriggered }} />
    </Rings>
  )
}
