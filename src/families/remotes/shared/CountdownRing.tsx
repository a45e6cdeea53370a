/*
 * Draws a ring that fills up while the seconds inside it run down, with a title and an optional
 * hint below. It has no clock of its own: the caller must keep passing a smaller `left`. The
 * number is drawn by the render itself, whereas the ring is moved through its ref in an effect
 * afterwards.
 */
import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { CircleProgressView, type CircleProgressViewHandle } from '../../../ui/charts/CircleProgressView'
import { QXText } from '../../../ui/text/QXText'

interface Props {
  /** The duration in seconds, and how many of them are left. */
  length: number
  left: number
  title: string
  desc?: string
}
/** The progress at which the ring is closed. */
const full = 10

/** Counts down while a device listens, and says what to do meanwhile. */
export function CountdownRing({ length, left, title, desc }: Props) {
  const styles = ringStyles.use()
  const ring = useRef<CircleProgressViewHandle>(null)
  // A countdown that runs past its end stays at 0, which also keeps the progress from exceeding
  // `full`.
  const seconds = Math.max(0, left)
  // With `length` 60 and `left` 45 the progress is 10 * 15 / 60 = 2.5, a quarter of the ring.
  // `length` is the divisor, so it must be above 0.
  useEffect(() => ring.current?.setProgress((full * (length - seconds)) / length), [length, seconds])
  return (
    <View style={styles.ring}>
      <CircleProgressView ref={ring} radius={HorizontalSize(170)} circleWidth={HorizontalSize(16)}>
        <QXText
          role="display"
          digits
          accessibilityRole="timer"
        >{`${seconds} ${I18n.t('INCHING_SETTING_SECOND')}`}</QXText>
      </CircleProgressView>
      <QXText role="title" style={styles.text}>
        {title}
      </QXText>
      {!!desc && (
        <QXText role="body" style={styles.text}>
          {desc}
        </QXText>
      )}
    </View>
  )
}

const ringStyles = createStyles(() => ({
  ring: { alignItems: 'center', gap: VerticalSize(36), paddingHorizontal: HorizontalSize(40) },
  text: { textAlign: 'center' },
}))
