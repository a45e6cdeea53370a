import type { ReactNode } from 'react'
import { View } from 'react-native'
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import type { Picture } from '../../templates/template'

/** One key or socket is drawn on a field of 200 by 300. */
const height = 300

/** The colours of a switch that is on, off beside others that are on, and off or on upon a dark page. */
const tones = {
  on: { plate: '#ffffff', edge: '#e4e9e6', top: '#0c7761', bottom: '#18a084', lamp: '#ffffff', hole: '#37413d' },
  off: { plate: '#f4f6f4', edge: '#e4e9e6', top: '#fbfcfb', bottom: '#e3e8e5', lamp: '#c3cbc7', hole: '#9aa5a0' },
  dark: { plate: '#565b60', edge: '#676d72', top: '#666b70', bottom: '#4b4f54', lamp: '#9ba1a6', hole: '#2c2f32' },
  night: { plate: '#33373a', edge: '#45494d', top: '#2cc5a4', bottom: '#18a084', lamp: '#ffffff', hole: '#a9b3af' },
}
type Tone = keyof typeof tones
type Face = (props: { tone: Tone; id: string }) => React.JSX.Element

const Rocker: Face = ({ tone, id }) => {
  const { lamp, edge } = tones[tone]
  return (
    <>
      <Rect x={42} y={46} width={116} height={208} rx={26} fill={`url(#${id})`} stroke={edge} strokeWidth={2} />
      <Rect x={86} y={74} width={28} height={6} rx={3} fill={lamp} />
    </>
  )
}

/** Its rim is lit while there is power. */
const Socket: Face = ({ tone, id }) => {
  const { plate, hole, edge } = tones[tone]
  return (
    <>
      <Circle cx={100} cy={150} r={72} fill={`url(#${id})`} stroke={edge} strokeWidth={2} />
      <Circle cx={100} cy={150} r={62} fill={plate} />
      <Circle cx={78} cy={150} r={8} fill={hole} />
      <Circle cx={122} cy={150} r={8} fill={hole} />
      <Path d="M92 98h16M92 202h16" stroke={hole} strokeWidth={6} strokeLinecap="round" />
    </>
  )
}

/** Keys and rims are lit from above. */
const Shade = ({ id, tone }: { id: string; tone: Tone }) => (
  <Defs>
    <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
      <Stop offset="0" stopColor={tones[tone].top} />
      <Stop offset="1" stopColor={tones[tone].bottom} />
    </LinearGradient>
  </Defs>
)

interface PanelProps {
  /** Names the drawing's gradient. */
  id: string
  tone: Tone
  size: number
  /** Of the field; its height is always 300. */
  width?: number
  children: ReactNode
}
/** What the keys or sockets are set in. */
function Panel({ id, tone, size, width = 200, children }: PanelProps) {
  const { plate, edge } = tones[tone]
  const scale = size / width
  const shadow = tone === 'dark' ? '0 10px 28px rgba(0,0,0,0.28)' : '0 10px 28px rgba(23,33,30,0.12)'
  return (
    <View style={{ width: size, height: height * scale, borderRadius: 40 * scale, boxShadow: shadow }}>
      <Svg width={size} height={height * scale} viewBox={`0 0 ${width} ${height}`}>
        <Shade id={id} tone={tone} />
        <Rect x={1} y={1} width={width - 2} height={height - 2} rx={40} fill={plate} stroke={edge} strokeWidth={2} />
        {children}
      </Svg>
    </View>
  )
}

/** On a dark page a lit plate would dazzle. */
const useTone = (isOn: boolean): Tone => {
  const isDark = useQXColorScheme() === 'dark'
  return isOn ? (isDark ? 'night' : 'on') : isDark ? 'dark' : 'off'
}

const draw = (name: string, DrawnFace: Face, isOn: boolean): Picture =>
  function Key({ size }) {
    const tone = useTone(isOn)
    return (
      <Panel id={`${name}-${tone}`} tone={tone} size={size}>
        <DrawnFace tone={tone} id={`${name}-${tone}`} />
      </Panel>
    )
  }

/** Several sockets in one square panel, each at its place with its share of the usual size, lit by its own channel. */
export const drawSockets = (places: readonly (readonly [x: number, y: number, scale: number])[]): Picture =>
  function Sockets({ size, on = false, channels = [] }) {
    const tones = { on: useTone(true), off: useTone(false) }
    const plate = on ? tones.on : tones.off
    return (
      <Panel id={`sockets-${plate}`} tone={plate} size={size} width={height}>
        {places.map(([x, y, scale], index) => {
          const tone = (channels[index] ?? on) ? tones.on : tones.off
          return (
            <G key={`${x} ${y}`} transform={`translate(${x - 100 * scale} ${y - 150 * scale}) scale(${scale})`}>
              <Shade id={`socket-${tone}`} tone={tone} />
              <Socket tone={tone} id={`socket-${tone}`} />
            </G>
          )
        })}
      </Panel>
    )
  }

export const singleSwitchOn = draw('switch', Rocker, true)
export const singleSwithcOff = draw('switch', Rocker, false)
export const socketOn = draw('socket', Socket, true)
export const socketOff = draw('socket', Socket, false)

export const looks = {
  switch: {
    single: { onIcon: singleSwitchOn, offIcon: singleSwithcOff },
    several: { onIcon: singleSwitchOn, offIcon: singleSwithcOff, allOffIcon: singleSwithcOff },
  },
  socket: {
    single: { onIcon: socketOn, offIcon: socketOff },
    several: { onIcon: socketOn, offIcon: socketOff, allOffIcon: socketOff },
  },
}
export type Look = keyof typeof looks
