import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { twoDigits } from '../../../core/util/digits'
import { QXText } from '../../../ui/text/QXText'

/** "00:01:01"; more than 99 hours take their room. */
export const writeRunning = (seconds: number): string =>
  [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, Math.floor(seconds % 60)].map(twoDigits).join(':')

/** How long a recording runs. */
export function RecordTimeView({ seconds }: { seconds: number }) {
  const styles = timeStyles.use()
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
