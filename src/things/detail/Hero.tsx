import { type ReactNode, useRef } from 'react'
import { Animated, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { useIsLow } from '../../core/look/useIsLow'
import { nativeDriver } from '../../ui/small/nativeDriver'
import { QXText } from '../../ui/text/QXText'
import { spoken } from '../../ui/text/spoken'
import { Ring } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { Glow } from './Glow'

export interface HeroProps {
  /** The device as it is now: its drawing, a dial, a camera's picture. */
  hero?: ReactNode
  /**
   * The most important reading, in large type: "On", "21.5°". Pass a component if it changes while a finger moves, and a space
   * to keep the line free.
   */
  word?: ReactNode
  /** A line below it; a space keeps it free, too, so that nothing moves when it comes. */
  note?: ReactNode
  /** Undefined for a device that doesn't report its state. */
  isOn?: boolean
  /** Colour of the light behind the device while it is on; null for a drawing that brings its own. */
  glow?: string | null
  /** Makes drawing and word one button, named by `label`. */
  onPress?(): void
  onLongPress?(): void
  label?: string
  /** What can be read in the drawing, for screen readers. */
  reading?: string
  busy?: boolean
}

function Words({ hero, word, note, busy }: HeroProps) {
  const styles = heroStyles.use()
  const isLow = useIsLow()
  return (
    <View style={[styles.words, isLow && !!hero && styles.beside]}>
      {!!word && (
        <View>
          <QXText role="display" digits style={styles.word}>
            {word}
          </QXText>
          {busy && (
            <View style={styles.ring}>
              <Ring size={Size(40)} color={styles.ringColor.color as string} />
            </View>
          )}
        </View>
      )}
      {typeof note === 'string' ? (
        <QXText role="note" style={styles.word}>
          {note}
        </QXText>
      ) : (
        note
      )}
    </View>
  )
}

/** The top of a device's page: its drawing with the most important reading. With `onPress` it is a large button. */
export function Hero(props: HeroProps) {
  const { hero, isOn, glow, note, onPress, onLongPress, label, busy } = props
  const styles = heroStyles.use()
  const low = useIsLow() && styles.low
  const scale = useRef(new Animated.Value(1)).current
  const press = (toValue: number) =>
    Animated.spring(scale, { toValue, speed: 40, bounciness: 6, useNativeDriver: nativeDriver }).start()
  const content = (
    <>
      {!!hero && (
        <View style={styles.drawing}>
          {glow !== null && <Glow isOn={Boolean(isOn)} color={glow} size={Size(low ? 440 : 720)} />}
          <Animated.View style={{ transform: [{ scale }] }}>{hero}</Animated.View>
        </View>
      )}
      <Words {...props} />
    </>
  )
  if (!onPress) return <View style={[styles.area, styles.hero, low]}>{content}</View>
  return (
    <View style={styles.area}>
      <QXTouchableOpacity
        accessibilityRole={isOn === undefined ? 'button' : 'switch'}
        accessibilityLabel={label && spoken(label, props.reading, typeof note === 'string' && note.trim())}
        aria-checked={isOn}
        aria-busy={busy}
        activeOpacity={1}
        timeOutInterval={-1}
        style={[styles.hero, styles.button, low]}
        onPressIn={() => press(0.96)}
        onPressOut={() => press(1)}
        onPress={onPress}
        onLongPress={onLongPress}
      >
        {content}
      </QXTouchableOpacity>
    </View>
  )
}

const heroStyles = createStyles((colors) => ({
  area: { flexGrow: 1, justifyContent: 'center' },
  hero: { alignItems: 'center', gap: HorizontalSize(36), paddingVertical: HorizontalSize(48) },
  button: { alignSelf: 'center', minWidth: HorizontalSize(420) },
  /** Side by side, unless a dial takes all the width. */
  low: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: HorizontalSize(36),
    rowGap: HorizontalSize(12),
    paddingVertical: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(30),
  },
  drawing: { maxWidth: '100%', alignItems: 'center' },
  words: { alignItems: 'center', gap: HorizontalSize(8) },
  beside: { maxWidth: HorizontalSize(390) },
  word: { textAlign: 'center' },
  ring: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: '100%',
    marginStart: HorizontalSize(20),
    justifyContent: 'center',
  },
  ringColor: { color: colors.highLightTextColor },
}))
