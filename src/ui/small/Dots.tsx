import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'

/** A dot for each of several pictures, with the current one marked. A single picture has none. */
export function Dots({ count, current }: { count: number; current: number }) {
  const styles = dotStyles.use()
  if (count < 2) return null
  return (
    <View style={styles.dots}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[styles.dot, index === current && styles.current]} />
      ))}
    </View>
  )
}

const dotStyles = createStyles(() => ({
  dots: {
    position: 'absolute',
    bottom: HorizontalSize(12),
    start: 0,
    end: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: HorizontalSize(10),
    pointerEvents: 'none',
  },
  dot: {
    width: HorizontalSize(10),
    height: HorizontalSize(10),
    borderRadius: radius.round,
    backgroundColor: '#FFFFFF', // lies on a picture, whatever the scheme
    opacity: 0.5,
  },
  current: { opacity: 1 },
}))
