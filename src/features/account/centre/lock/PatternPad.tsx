import { useRef, useState } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'
import Svg, { Circle, Polyline } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { columnWidth, screenHeight } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { QuietButton } from '../../../../ui/page/Buttons'
import { LiveText } from '../../../../ui/text/LiveText'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { useScreenReader } from '../../../../ui/touch/useScreenReader'
import { addDot, dots, findDot, padSize } from './dots'

interface Props {
  /** Gets the numbers of the dots, in the order in which the line joins them. */
  onDrawn(pattern: string): unknown
  isWrong?: boolean
  /** Called when the user begins to draw. */
  onStart?(): void
}

const showHint = () => toast('GESTURE_DRAW')

/** A button on each dot, for users who can't draw: those of keyboards and screen readers. */
function DotButtons({ onPick }: { onPick(dot: number): void }) {
  const isRead = useScreenReader()
  return (
    <View style={styles.dots}>
      {dots.map(({ x, y }, index) => (
        <QXTouchableOpacity
          key={index}
          accessibilityLabel={I18n.t('GESTURE_DOT', { row: Math.floor(index / 3) + 1, column: (index % 3) + 1 })}
          timeOutInterval={-1}
          onPress={() => onPick(index + 1)}
          style={[
            styles.dot,
            { left: `${(x - 50) / 3}%`, top: `${(y - 50) / 3}%`, pointerEvents: isRead ? 'auto' : 'none' },
          ]}
        />
      ))}
    </View>
  )
}

/** A grid of dots on which the user draws a line. */
export function PatternPad({ onDrawn, isWrong, onStart }: Props) {
  const colors = getThemeColor(useQXColorScheme())
  const side = Math.min(columnWidth() * 0.82, 340, screenHeight() * 0.48) // what it asks for stands above it
  const [pattern, setPattern] = useState<readonly number[]>([])
  const [finger, setFinger] = useState<{ x: number; y: number }>()
  const drawn = useRef(pattern) // several moves may come before the next render
  const [isPicking, setPicking] = useState(false)

  const extendLine = ({ nativeEvent }: GestureResponderEvent) => {
    const x = (nativeEvent.locationX * padSize) / side
    const y = (nativeEvent.locationY * padSize) / side
    const dot = findDot(x, y)
    if (dot) drawn.current = addDot(drawn.current, dot)
    setPattern(drawn.current)
    setFinger({ x, y })
  }
  const startLine = (event: GestureResponderEvent) => {
    drawn.current = []
    setPicking(false)
    onStart?.()
    extendLine(event)
  }
  const clearLine = () => {
    setFinger(undefined)
    drawn.current = []
    setPattern([])
  }
  const finishLine = () => {
    const complete = drawn.current.join('')
    clearLine()
    if (complete) onDrawn(complete)
  }
  const pickDot = (dot: number) => {
    if (!drawn.current.length) onStart?.()
    drawn.current = addDot(drawn.current, dot)
    setPattern(drawn.current)
    setPicking(true)
  }
  const tone = isWrong ? colors.errorTextColor : colors.highLightTextColor
  const line = [...pattern.map((dot) => dots[dot - 1]!), ...(finger && pattern.length ? [finger] : [])]
  return (
    <View style={{ width: side, height: side, alignSelf: 'center' }}>
      <View
        role="img"
        aria-label={I18n.t('GESTURE_PAD')}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={startLine}
        onResponderMove={extendLine}
        onResponderRelease={finishLine}
        onResponderTerminate={clearLine} // a call that takes the touch away is no wrong pattern
        style={styles.pad}
      >
        {/* touches are measured from the pad, not from what is drawn on it */}
        <View style={{ pointerEvents: 'none' }}>
          <Svg width={side} height={side} viewBox={`0 0 ${padSize} ${padSize}`}>
            <Polyline
              points={line.map(({ x, y }) => `${x},${y}`).join(' ')}
              fill="none"
              stroke={tone}
              strokeWidth={5}
              strokeOpacity={0.45}
              strokeLinecap="round"
              strokeLinejoin="round"
            />
            {dots.map(({ x, y }, index) => {
              const isJoined = pattern.includes(index + 1)
              return [
                isJoined && <Circle key={`ring ${index}`} cx={x} cy={y} r={30} fill={tone} fillOpacity={0.14} />,
                <Circle
                  key={index}
                  cx={x}
                  cy={y}
                  r={isJoined ? 10 : 8}
                  fill={isJoined ? tone : colors.placeholderColor}
                />,
              ]
            })}
          </Svg>
        </View>
      </View>
      <DotButtons onPick={pickDot} />
      {isPicking && (
        <View style={[styles.foot, { marginHorizontal: Math.min(0, (side - minFootWidth) / 2) }]}>
          <View style={styles.button}>
            <QuietButton name={I18n.t('GESTURE_CLEAR')} onPress={clearLine} />
          </View>
          {/* how many, not which: others may hear it */}
          <LiveText role="row" digits>
            {pattern.length ? String(pattern.length) : ''}
          </LiveText>
          <View style={styles.button}>
            <QuietButton
              name={I18n.t('FINISH')}
              isIdle={!pattern.length}
              onPress={pattern.length ? finishLine : showHint}
            />
          </View>
        </View>
      )}
    </View>
  )
}

/** The least width of the buttons below the pad, which may be narrower on a phone that lies on its side. */
const minFootWidth = 280

const styles = StyleSheet.create({
  pad: { flex: 1 },
  dots: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  dot: { position: 'absolute', width: '33.3%', height: '33.3%', borderRadius: 16 },
  /** Below the pad, which stays where it is. */
  foot: { position: 'absolute', top: '100%', start: 0, end: 0, flexDirection: 'row', alignItems: 'center', gap: 12 },
  button: { flex: 1 },
})
