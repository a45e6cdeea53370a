/*
 * Draws one round disc split into an ON half and an OFF half, and tells the caller which half was
 * pressed. The disc builds its halves from a fixed list, and each half passes its own `isOn` to
 * the shared `onPress`. Neither half learns about the other or remembers a press. The held look
 * and the wave belong to the single key, so a press only gives feedback on its own half.
 */
import { useRef, useState } from 'react'
import { Animated, Easing, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { radius } from '../../../../core/look/type'
import { I18n } from '../../../../core/texts/I18n'
import { nativeDriver } from '../../../../ui/small/nativeDriver'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'

interface Props {
  /** The size of both keys together. */
  size: number
  onPress(isOn: boolean): void
}

/**
 * The order here is the order in the row. `text` serves as the translation key, the label for
 * screen readers and the React key, so it has to be unique.
 */
const keys = [
  { isOn: true, text: 'ON' },
  { isOn: false, text: 'OFF' },
] as const
const waveTime = 700
/** The text size of both keys, so that the longer word fits, too. */
const getRole = () => {
  // The translated words are measured, not the keys, and both keys get the same role. A longest
  // word of 9 letters gives 'note', 7 or 8 give 'body', and up to 6 give 'title'.
  const length = Math.max(...keys.map(({ text }) => I18n.t(text).length))
  return length > 8 ? 'note' : length > 6 ? 'body' : 'title'
}

/** An animated wave around a pressed key, because the lamp sends no answer that could be shown. */
function useWave(): [start: () => void, style: object] {
  // Starts at 1, the end of a wave, where the opacity is 0; starting at 0.5 would show a ring
  // before the first press. The ref keeps the same value across renders.
  const progress = useRef(new Animated.Value(1)).current
  const start = () => {
    // Going back to 0 lets a quick second press restart the wave; without it, an animation from 1
    // to 1 would show nothing.
    progress.setValue(0)
    const options = { toValue: 1, duration: waveTime, easing: Easing.out(Easing.quad), useNativeDriver: nativeDriver }
    Animated.timing(progress, options).start()
  }
  // Zero at both ends, so neither the jump back to the start nor the resting ring is visible. The
  // peak comes early: the easing reaches 0.15 after about 55 of the 700 ms, and the rest of the
  // time is the fade.
  const opacity = progress.interpolate({ inputRange: [0, 0.15, 1], outputRange: [0, 0.9, 0] })
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [0.45, 1.9] })
  return [start, { opacity, transform: [{ scale }] }]
}

interface KeyProps extends Props {
  isOn: boolean
  text: 'ON' | 'OFF'
}
function OnOffKey({ isOn, text, size, onPress }: KeyProps) {
  const styles = keyStyles.use()
  const [isHeld, hold] = useState(false)
  const [startWave, wave] = useWave()
  // The wave starts before the handler is called and doesn't depend on what the handler does, so
  // it confirms the press, not the lamp's reaction.
  const press = () => {
    startWave()
    onPress(isOn)
  }
  // Centres the wave on its half. With a size of 200 the half is 100 wide and the wave 140, so a
  // left edge of -20 puts its middle at 50. The vertical centring comes from `half`.
  const place: ViewStyle = { width: size * 0.7, height: size * 0.7, borderRadius: size, left: -size * 0.1 }
  return (
    <View style={styles.half}>
      <Animated.View aria-hidden style={[styles.wave, place, wave]} />
      <QXTouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={I18n.t(text)}
        timeOutInterval={-1}
        style={[styles.key, isHeld && styles.held]}
        onPressIn={() => hold(true)}
        onPressOut={() => hold(false)}
        onPress={press}
      >
        <QXText role={getRole()} style={isHeld ? styles.heldText : styles.text}>
          {I18n.t(text)}
        </QXText>
      </QXTouchableOpacity>
    </View>
  )
}

/** Separate keys for on and off, because the state of these lamps isn't known. */
export function OnOffKeys({ size, onPress }: Props) {
  const styles = keyStyles.use()
  return (
    <View style={{ width: size, height: size }}>
      <View style={[styles.disc, { borderRadius: size / 2 }]}>
        {keys.map((key) => (
          <OnOffKey key={key.text} {...key} {...{ size, onPress }} />
        ))}
      </View>
      <View aria-hidden style={styles.line} />
    </View>
  )
}

const keyStyles = createStyles((colors) => ({
  disc: { flex: 1, flexDirection: 'row', backgroundColor: colors.veilColor },
  half: { flex: 1, justifyContent: 'center' },
  key: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: radius.round },
  held: { backgroundColor: colors.buttonUnselectColor },
  text: { color: colors.textColor },
  heldText: { color: colors.highLightTextColor },
  wave: { position: 'absolute', borderWidth: 2, borderColor: colors.highLightTextColor, pointerEvents: 'none' },
  line: {
    position: 'absolute',
    top: '28%',
    bottom: '28%',
    start: '50%',
    width: 1,
    backgroundColor: colors.controlColor,
    pointerEvents: 'none',
  },
}))
