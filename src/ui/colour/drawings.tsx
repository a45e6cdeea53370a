import { arc } from 'd3-shape'
import { memo, useId } from 'react'
import Svg, {
  Circle,
  ClipPath,
  Defs,
  G,
  LinearGradient,
  Mask,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg'
import { HorizontalSize } from '../../core/look/measures'
import { ownLayer } from '../sliders/direct'
import { fromHsv, temperatureColor } from './colour'

/** Angle of one piece of the colour wheel, in degrees: finer than the eye sees. */
const wedge = 2
/** By how many degrees a piece reaches over the next one, to hide the seam. */
const overlap = 1
const wedges = Array.from({ length: 360 / wedge }, (_, index) => index * wedge)
const radians = (degrees: number) => (degrees * Math.PI) / 180

interface WheelProps {
  size: number
  /** Part of the radius that is cut out in the middle. */
  hole?: number
  /** Makes the wheel white in the middle. The full colour is reached this far from the edge. */
  paleInside?: number
}

/** The hues around a circle, red on top. */
export const HueWheel = memo(function HueWheel({ size, hole = 0, paleInside }: WheelProps) {
  const id = useId()
  const radius = size / 2
  const piece = arc()
  return (
    <Svg width={size} height={size} viewBox={`${-radius} ${-radius} ${size} ${size}`} style={ownLayer}>
      <G>
        {wedges.map((from) => (
          <Path
            key={from}
            fill={fromHsv({ h: from + wedge / 2, s: 1, v: 1 })}
            d={
              piece({
                innerRadius: hole * radius,
                outerRadius: radius,
                startAngle: radians(from),
                endAngle: radians(from + wedge + overlap),
              }) ?? ''
            }
          />
        ))}
      </G>
      {paleInside !== undefined && (
        <>
          <Defs>
            <RadialGradient id={id} cx={0} cy={0} r={radius - paleInside} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor="white" />
              <Stop offset={1} stopColor="white" stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Circle r={radius} fill={`url(#${id})`} />
        </>
      )}
    </Svg>
  )
})

type Stops = readonly (readonly [offset: number, color: string])[]

const hues: Stops = [0, 60, 120, 180, 240, 300, 360].map((h) => [h / 360, fromHsv({ h, s: 1, v: 1 })])
const parts = Array.from({ length: 17 }, (_, index) => index / 16)
const temperatures: Stops = parts.map((at) => [at, temperatureColor(at * 100)])

interface PlaneProps {
  width: number
  height: number
  stops: Stops
  /** Distance of the first and last colour from the edges: there the middle of the cursor stops. */
  inset: number
  /** Fades to white at the bottom. */
  fades?: boolean
}

/** A rectangle whose colours change from left to right. */
const Plane = memo(function Plane({ width, height, stops, inset, fades }: PlaneProps) {
  const id = useId()
  const radius = HorizontalSize(24)
  const beyond = { x: -1, y: -1, width: width + 2, height: height + 2 }
  // the colours lie on the white: under it they would shine out at its edges
  return (
    <Svg width={width} height={height}>
      <Defs>
        <LinearGradient id={`${id}a`} x1={inset} x2={width - inset} y1={0} y2={0} gradientUnits="userSpaceOnUse">
          {stops.map(([offset, color]) => (
            <Stop key={offset} offset={offset} stopColor={color} />
          ))}
        </LinearGradient>
        <LinearGradient id={`${id}b`} x1={0} x2={0} y1={inset} y2={height - inset} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="white" />
          <Stop offset={1} stopColor="black" />
        </LinearGradient>
        {fades && (
          <Mask id={`${id}d`}>
            <Rect {...beyond} fill={`url(#${id}b)`} />
          </Mask>
        )}
        <ClipPath id={`${id}c`}>
          <Rect width={width} height={height} rx={radius} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${id}c)`}>
        {fades && <Rect {...beyond} fill="white" />}
        <Rect {...beyond} fill={`url(#${id}a)`} {...(fades && { mask: `url(#${id}d)` })} />
      </G>
    </Svg>
  )
})

type PlaneSize = Omit<PlaneProps, 'stops' | 'fades'>
/** A rectangle with all hues from left to right, which fade to white at the bottom. */
export const HuePlane = (props: PlaneSize) => <Plane {...props} stops={hues} fades />
export const TemperaturePlane = (props: PlaneSize) => <Plane {...props} stops={temperatures} />

/** A disk that shows, from left to right, the colour for each value from 0 to 100 %. */
export const ChannelDisk = memo(function ChannelDisk(props: {
  size: number
  inset: number
  colorOf(percent: number): string
}) {
  const { size, inset, colorOf } = props
  const id = useId()
  return (
    <Svg width={size} height={size}>
      <Defs>
        <LinearGradient id={id} x1={inset} x2={size - inset} y1={0} y2={0} gradientUnits="userSpaceOnUse">
          {parts.map((at) => (
            <Stop key={at} offset={at} stopColor={colorOf(at * 100)} />
          ))}
        </LinearGradient>
      </Defs>
      <Circle cx={size / 2} cy={size / 2} r={size / 2} fill={`url(#${id})`} />
    </Svg>
  )
})
