/*
 * Draws a bar whose fill slides to the given percentage, with the number written on it. A change
 * of `progress` starts a new animation of one animated value, which is turned into the width of
 * the fill. The first slide takes the full `duration`, and later ones are short so that the bar
 * keeps up with its value.
 */
import { useEffect, useRef, useState } from 'react'
import { Animated, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { writePercent } from '../../core/texts/I18n'
import { QXText } from '../text/QXText'

interface Props {
  /** In percent. */
  progress?: number
  showProgress?: boolean
  /** How long the fill slides in, in ms. */
  duration?: number
  /** The colours of the whole bar, and of the part that is filled. */
  bottomColor?: string
  topColor?: string
  containerStyle?: StyleProp<ViewStyle>
  progressTextStyle?: StyleProp<TextStyle>
}

/** A bar that fills up to its progress. */
export function AnimatedProgressBar({ progress = 0, showProgress = true, duration = 10000, ...props }: Props) {
  const styles = barStyles.use()
  // Progress outside the range is cut off: 130 counts as 100 and -5 as 0, for the fill, the text
  // and screen readers alike.
  const part = Math.min(Math.max(progress, 0), 100)
  const [filled] = useState(() => new Animated.Value(0))
  const isFirst = useRef(true)
  useEffect(() => {
    // With the default of 10000 the first slide takes 10 seconds and later ones 250 ms; a
    // `duration` of 100 holds for both.
    const time = isFirst.current ? duration : Math.min(duration, followTime)
    isFirst.current = false
    // The native driver can't animate `width`, a layout property.
    const slide = Animated.timing(filled, { toValue: part, duration: time, useNativeDriver: false })
    slide.start()
    // Stops the slide before the next one starts, which then goes on from the width reached so
    // far.
    return () => slide.stop()
  }, [filled, part, duration])
  const width = filled.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] })
  // Is false when the number is hidden, and then neither copy of the text is rendered.
  const text = showProgress && writePercent(part)
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityValue={{ min: 0, max: 100, now: part }}
      style={[styles.bar, !!props.bottomColor && { backgroundColor: props.bottomColor }, props.containerStyle]}
    >
      {text && (
        <QXText role="value" digits style={[styles.text, props.progressTextStyle]}>
          {text}
        </QXText>
      )}
      <Animated.View style={[styles.fill, !!props.topColor && { backgroundColor: props.topColor }, { width }]}>
        {text && (
          <QXText role="value" digits aria-hidden style={[styles.text, styles.textOnFill, props.progressTextStyle]}>
            {text}
          </QXText>
        )}
      </Animated.View>
    </View>
  )
}

const followTime = 250
/**
 * Shared by the bar and both copies of the text: the copy inside the fill must be as wide as the
 * bar, not as the fill, to lie exactly over the other.
 */
const width = () => HorizontalSize(200)

const barStyles = createStyles((colors) => ({
  bar: {
    width: width(),
    height: HorizontalSize(60),
    borderRadius: radius.round,
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: colors.disableBtnBg,
  },
  fill: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: colors.buttonBackgroundColor,
  },
  // the same text twice, dark on the rest and light on the fill: readable wherever the fill ends
  text: { width: width(), color: colors.textColor, textAlign: 'center' },
  textOnFill: { color: colors.buttonTitleColor },
}))
