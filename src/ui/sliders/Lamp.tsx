import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg'

export interface Light {
  /** 0 to 100. */
  brightness: number
  color: string
}

// Drawn once: only the light changes under a finger.
const room = <Rect width={100} height={100} rx={18} fill="#1B2321" />
const shade = <Path d="M49 0h2v19h4l2 7c8 3 13 9 14 18H29c1-9 6-15 14-18l2-7h4z" fill="#8A9792" />

/** A drawing of a lamp in a dark room that shines in this light, to show what a control does to the user's lamp. */
export const Lamp = observer(function Lamp({ light, size }: { light: Light; size: number }) {
  const id = useId()
  const { brightness, color } = light
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <LinearGradient id={`${id}cone`} x1={0} x2={0} y1={0} y2={1}>
          <Stop offset={0} stopColor={color} stopOpacity={0.75} />
          <Stop offset={1} stopColor={color} stopOpacity={0.05} />
        </LinearGradient>
        <RadialGradient id={`${id}pool`}>
          <Stop offset={0} stopColor={color} stopOpacity={0.7} />
          <Stop offset={1} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      {room}
      <G opacity={0.08 + (0.92 * brightness) / 100}>
        <Path d="M31 44h38l19 44a40 9 0 0 1-76 0z" fill={`url(#${id}cone)`} />
        <Ellipse cx={50} cy={88} rx={40} ry={9} fill={`url(#${id}pool)`} />
        <Circle cx={50} cy={45} r={7} fill={color} />
      </G>
      {shade}
    </Svg>
  )
})
