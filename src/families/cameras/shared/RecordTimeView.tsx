/*
 * Shows a recording's running time in a small pill over a fixed dark background. A timer works out
 * the seconds since `since` once a second, and `writeRunning` splits them into hours, minutes and
 * seconds: 3725 gives 1, 62 % 60 = 2 and 5.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { twoDigits } from '../../../core/util/digits'
import { now } from '../../../core/util/now'
import { QXText } from '../../../ui/text/QXText'

/** Writes seconds as "00:01:01". */
export const writeRunning = (seconds: number): string =>
  [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, Math.floor(seconds % 60)].map(twoDigits).join(':')

/** Shows how long a recording has been running. */
export function RecordTimeView({ since }: { since: number }) {
  const styles = timeStyles.use()
  const [seconds, setSeconds] = useState(0)
  useEffect(() => {
    // The time is measured from `since`, in milliseconds, not counted in ticks, so late or skipped
    // ticks add no error. Rounding absorbs small shifts: 2990 and 3010 ms both give 3.
    const timer = setInterval(() => setSeconds(Math.round((now() - since) / 1000)), 1000)
    return () => clearInterval(timer)
  }, [since])
  return (
    <View style={styles.pill}>
      <View style={styles.dot} />
      <QXText role="small" digits style={styles.time}>
        {writeRunning(seconds)}
      </QXText>
    </View>
  )
}

const timeStyles = createStyles(() => ({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(12),
    paddingVertical: HorizontalSize(6),
    paddingHorizontal: HorizontalSize(18),
    borderRadius: radius.round,
    backgroundColor: 'rgba(16,19,23,0.55)',
  },
  dot: { width: 9, height: 9, borderRadius: 9, backgroundColor: '#E5484D' },
  time: { color: 'white' },
}))
