/*
 * Draws a toggle for each name and moves the "on" state from one to the next at a steady pace. A
 * single counter drives it, and the toggle that is on is worked out from that, so two can never be
 * on together. The toggles are for show and hidden from screen readers, while the names remain
 * readable.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { QXText } from '../../../ui/text/QXText'
import { Toggle } from '../../../ui/touch/marks'

/** Milliseconds until the next channel goes on. */
const step = 1600

/** An animation that explains the lock of a device's channels: when one goes on, the others go off. */
export function Interlock({ names }: { names: readonly string[] }) {
  const styles = lockStyles.use()
  // Grows without being reset. The remainder picks the channel: with 3 names, turn 4 lights index
  // 1.
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    // The effect runs once, so its closure would keep seeing the first `turn`. The updater gets
    // the latest value instead.
    const timer = setInterval(() => setTurn((last) => last + 1), step)
    // Stops the timer when the animation leaves the screen, otherwise it would go on setting
    // state.
    return () => clearInterval(timer)
  }, [])
  return (
    <View style={styles.card}>
      {names.map((name, index) => (
        <View key={index} style={styles.channel}>
          <View aria-hidden>
            <Toggle size={VerticalSize(54)} on={turn % names.length === index} />
          </View>
          <QXText role="note" numberOfLines={2} style={styles.name}>
            {name}
          </QXText>
        </View>
      ))}
    </View>
  )
}

const lockStyles = createStyles((colors) => ({
  card: {
    flexDirection: 'row',
    gap: HorizontalSize(16),
    paddingVertical: VerticalSize(56),
    paddingHorizontal: HorizontalSize(20),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  channel: { flex: 1, alignItems: 'center', gap: VerticalSize(18) },
  name: { textAlign: 'center' },
}))
