import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { Circle, G, Path, Rect } from 'react-native-svg'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import { line, paint } from '../../../things/templates/pictures/paint'
import { turnView } from '../../../ui/sliders/direct'
import { useMotion } from '../../../things/kits/appliance/useMotion'
import { Spin } from './Spin'

interface Props {
  /** A floor fan with a grille, or a ceiling fan with a lamp. */
  look: 'standing' | 'ceiling'
  /** Turns in a second; 0 while the fan is off. */
  speed: number
  /** Whether the speed varies like wind outdoors. */
  isGusty?: boolean
  /** Whether the head turns from side to side. */
  isSwinging?: boolean
  isOn: boolean
  isLampOn?: boolean
  /** Smaller, for pages with many other controls. */
  isSmall?: boolean
}

/** Angles that divide a circle into equal parts. */
const around = (count: number) => Array.from({ length: count }, (_, index) => (index * 360) / count)

/** Width of the outlines: fine, because the fan is drawn large. */
const edge = 0.55

/** Five blades. Each has a broad front edge and a darker back edge. */
const CeilingBlades = paint((t) => (
  <>
    {around(5).map((turn) => (
      <G key={turn} transform={`rotate(${turn} 24 24)`}>
        <Path d="M24 18 V13" {...line(t.trace, 2.4)} />
        <Path
          d="M22.3 15.4 C19.4 11 18.7 5.2 19.9 2.4 C21.2 0.4 27.2 0.6 28.2 2.9 C29 6.4 27.9 11.6 25.7 15.4 Z"
          fill={t.body}
          strokeWidth={edge}
        />
        <Path
          d="M25.7 15.4 C27.9 11.6 29 6.4 28.2 2.9 C27.9 2.2 27.2 1.7 26.4 1.4 C27.2 6 26.6 11 24.4 15.4 Z"
          fill={t.shade}
          stroke="none"
          opacity={0.6}
        />
      </G>
    ))}
  </>
))
const Hub = paint((t) => <Circle cx={24} cy={24} r={8.2} fill={t.shade} strokeWidth={edge} />)
const Lamp = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={6.2} fill={on ? t.glow : t.body} stroke={on ? t.rim : t.trace} strokeWidth={edge} />
    <Path d="M20.8 22.6 a3.6 3.6 0 0 1 2.6 -2.4" {...line(t.shine, on ? 1.3 : 0.9)} />
  </>
))

const StandingBlades = paint((t) => (
  <>
    {around(3).map((turn) => (
      <Path
        key={turn}
        d="M24 24 C15.4 21.6 12.6 13.4 17.6 7.4 C20.4 4.8 26.6 5 28.6 8 C30.8 13.2 28.8 19 24 24 Z"
        fill={t.shade}
        strokeWidth={edge}
        transform={`rotate(${turn} 24 24)`}
      />
    ))}
  </>
))
const Housing = paint((t) => <Circle cx={24} cy={24} r={22.4} fill={t.body} strokeWidth={edge} />)
const Grille = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={22.4} {...line(t.ink, 1.1)} />
    {[11, 16.8].map((r) => (
      <Circle key={r} cx={24} cy={24} r={r} {...line(t.ink, 0.35)} opacity={0.5} />
    ))}
    {around(12).map((turn) => (
      <Path key={turn} d="M24 18.6 V1.6" {...line(t.ink, 0.35)} opacity={0.5} transform={`rotate(${turn} 24 24)`} />
    ))}
    <Circle cx={24} cy={24} r={4.6} fill={t.ink} stroke="none" />
  </>
))
const Foot = paint((t) => (
  <>
    <Rect x={22} y={0} width={4} height={13} fill={t.shade} strokeWidth={edge} />
    <Path d="M9 19.5 a15 7.5 0 0 1 30 0 Z" fill={t.body} strokeWidth={edge} />
  </>
))

/** How far a head turns to either side, and how long there and back takes. */
const maxSwing = 32
const swingTime = 7

/** An animated fan: its blades speed up and slow down gradually. They are moved without a render. */
export const Fan = observer(function Fan(props: Props) {
  const { look, speed, isGusty, isSwinging, isOn, isLampOn = false, isSmall } = props
  const styles = fanStyles.use()
  const isMoving = useMotion()
  const size = Size(useIsLow() ? 260 : look === 'standing' || isSmall ? 400 : 520)
  const blades = useRef<View>(null)
  const head = useRef<View>(null)
  const swing = useRef({ phase: 0, isOn: false }).current
  const [spin] = useState(
    () =>
      new Spin(speed, ({ angle, speed: now }, seconds) => {
        turnView(blades.current, angle * 360)
        if (!swing.isOn || !now) return
        swing.phase += (seconds * 2 * Math.PI) / swingTime
        turnView(head.current, maxSwing * Math.sin(swing.phase), true)
      }),
  )
  useEffect(() => {
    swing.isOn = Boolean(isSwinging)
    if (isMoving) spin.setSpeed(speed, isGusty)
    else spin.stop()
  }, [swing, spin, isMoving, speed, isGusty, isSwinging])
  useEffect(() => () => spin.stop(), [spin])
  const isCeiling = look === 'ceiling'
  const Blades = isCeiling ? CeilingBlades : StandingBlades
  return (
    <View aria-hidden style={styles.fan}>
      <View ref={head} style={{ width: size, height: size }}>
        {!isCeiling && <Housing size={size} on={isOn} />}
        <View ref={blades} style={styles.layer}>
          <Blades size={size} on={isOn} />
        </View>
        {isCeiling && (
          <View style={styles.layer}>
            <Hub size={size} on={isOn} />
          </View>
        )}
        <View style={styles.layer}>
          {isCeiling ? <Lamp size={size} on={isLampOn} /> : <Grille size={size} on={isOn} />}
        </View>
      </View>
      {!isCeiling && (
        <View style={{ height: size * 0.42, marginTop: -size * 0.02, overflow: 'hidden', zIndex: -1 }}>
          <Foot size={size} on={isOn} />
        </View>
      )}
    </View>
  )
})

const fanStyles = createStyles(() => ({
  fan: { alignItems: 'center' },
  layer: { position: 'absolute', top: 0, left: 0 },
}))
