/*
 * Draws a bar with a percentage as its text and a coloured fill that slides in from the start
 * edge. The first render fixes the start and duration of the slide, and an effect runs it once.
 * The fill ends at offset 0, where it covers the whole bar whatever the progress is.
 */
import { useEffect, useState } from 'react'
import { Animated, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { nativeDriver } from '../small/nativeDriver'
import { QXText } from '../text/QXText'

interface Props {
  progress?: number
  /**
   * False hides the text alone; screen readers still get the value.
   */
  showProgress?: boolean
  /** How long the fill slides in, in ms. */
  duration?: number
  bottomColor?: string
  topColor?: string
  containerStyle?: StyleProp<ViewStyle>
  progressTextStyle?: StyleProp<TextStyle>
}

/** A bar whose fill slides in once; later progress changes the text alone. */
export function AnimatedProgressBar({ progress = 0, showProgress = true, duration = 10000, ...props }: Props) {
  const styles = barStyles.use()
  // Counted in layout units, not in percent of the width: with progress 40 the fill starts 60
  // units before its final place. The state keeps one `Animated.Value` across renders.
  const [offset] = useState(() => new Animated.Value(progress - 100))
  // Kept from the first render, so that a new `duration` doesn't restart the slide through the
  // effect's dependencies.
  const [time] = useState(duration)
  useEffect(() => {
    const slide = Animated.timing(offset, { toValue: 0, duration: time, useNativeDriver: nativeDriver })
    slide.start()
    return () => slide.stop()
  }, [offset, time])
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityValue={{ min: 0, max: 100, now: progress }}
      style={[styles.bar, !!props.bottomColor && { backgroundColor: props.bottomColor }, props.containerStyle]}
    >
      <Animated.View
        style={[
          styles.fill,
          !!props.topColor && { backgroundColor: props.topColor },
          { transform: [{ translateX: I18n.isRTL() ? Animated.multiply(offset, -1) : offset }] },
        ]}
      />
      {showProgress && <QXText style={[styles.text, props.progressTextStyle]}>{progress}%</QXText>}
    </View>
  )
}

/**
 * Fill and bar have the same size, and the bar's hidden overflow cuts off what still lies outside
 * during the slide.
 */
const barStyles = createStyles((colors) => ({
  bar: {
    width: HorizontalSize(200),
    height: HorizontalSize(60),
    borderRadius: HorizontalSize(200),
    paddingStart: HorizontalSize(50),
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: colors.disableBtnBg,
  },
  fill: {
    position: 'absolute',
    top: 0,
    start: 0,
    width: HorizontalSize(200),
    height: HorizontalSize(60),
    backgroundColor: colors.buttonBackgroundColor,
  },
  text: { color: colors.buttonTitleColor, fontSize: Size(28) },
}))
