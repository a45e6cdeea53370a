import { useRef, useState } from 'react'
import { type GestureResponderEvent, View } from 'react-native'
import Svg, { Circle, Polyline } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { columnWidth, screenHeight } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { addDot, dots, findDot, padSize } from './dots'

interface Props {
  /** Gets the numbers of the dots, in the order in which the line joins them. */
  onDrawn(pattern: string): unknown
  isWrong?: boolean
  /** The user begins to draw. */
  onStart?(): void
}

/** A grid of dots on which the user draws a line. */
export function PatternPad({ onDrawn, isWrong, onStart }: Props) {
  const colors = getThemeColor(useQXColorScheme())
  const side = Math.min(columnWidth() * 0.82, 340, screenHeight() * 0.48) // what it asks for stands above it
  const [pattern, setPattern] = useState<readonly number[]>([])
  const [finger, setFinger] = useState<{ x: number; y: number }>()
  const drawn = useRef(pattern) // several moves may come before the next render

  const follow = ({ nativeEvent }: GestureResponderEvent) => {
    const x = (nativeEvent.locationX * padSize) / side
    const y = (nativeEvent.locationY * padSize) / side
    const dot = findDot(x, y)
    if (dot) drawn.current = addDot(drawn.current, dot)
    setPattern(drawn.current)
    setFinger({ x, y })
  }
  const begin = (event: GestureResponderEvent) => {
    drawn.current = []
    onStart?.()
    follow(event)
  }
  const drop = () => {
    setFinger(undefined)
    drawn.current = []
    setPattern([])
  }
  const end = () => {
    const complete = drawn.current.join('')
    drop()
    if (complete) onDrawn(complete)
  }
  const tone = isWrong ? colors.errorTextColor : colors.highLightTextColor
  const line = [...pattern.map((dot) => dots[dot - 1]!), ...(finger && pattern.length ? [finger] : [])]
  return (
    <View
      role="img"
      aria-label={I18n.t('GESTURE_PAD')}
      onStartShouldSetResponder={() => true}
      onMoveShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={begin}
      onResponderMove={follow}
      onResponderRelease={end}
      onResponderTerminate={drop} // a call that takes the touch away is no wrong pattern
      style={{ width: side, height: side, alignSelf: 'center' }}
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
  )
}
