import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { litTile, pale } from '../../../core/look/surfaces'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Clock } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

export interface Gear<V> {
  value: V
  name: string
  /** An icon for gears that don't differ in strength. */
  icon?: typeof Clock | undefined
}
interface Props<V> {
  gears: readonly Gear<V>[]
  /** The current gear; undefined while the device is off. */
  value: V | undefined
  /** The pressed gear, until the device has answered. */
  waiting?: V
  /** Name of the setting: "Fan speed". */
  label: string
  /** Whether the row looks disabled. Presses still call `onChoose`, which can say why. */
  isResting?: boolean
  onChoose(value: V): void
}

const heights = [16, 28, 40]
/** One, two or three bars for the strength of the gear. */
function Strength({ level, color, rest }: { level: number; color: string; rest: string }) {
  const styles = gearStyles.use()
  return (
    <View aria-hidden style={styles.bars}>
      {heights.map((height, index) => (
        <View
          key={height}
          style={[styles.bar, { height: HorizontalSize(height), backgroundColor: index <= level ? color : rest }]}
        />
      ))}
    </View>
  )
}

/**
 * Low, middle, high: three gears in one track. The current gear can be pressed, too, as other members of a group may run in
 * another one.
 */
export function GearRow<V extends string | number>(props: Props<V>) {
  const { gears, value, waiting, label, isResting, onChoose } = props
  const styles = gearStyles.use()
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={[styles.track, isResting && styles.resting]}>
      {gears.map((gear, level) => {
        const isChosen = gear.value === value
        const color = (isChosen ? styles.chosenText : styles.text).color as string
        return (
          <QXTouchableOpacity
            key={gear.value}
            accessibilityRole="radio"
            accessibilityLabel={`${label}, ${gear.name}`}
            aria-checked={isChosen}
            aria-busy={gear.value === waiting}
            timeOutInterval={-1}
            onPress={() => gear.value !== waiting && onChoose(gear.value)}
            style={[styles.gear, isChosen && styles.chosen]}
          >
            {gear.value === waiting ? (
              <Ring size={HorizontalSize(40)} color={color} />
            ) : gear.icon ? (
              <gear.icon size={HorizontalSize(40)} color={color} />
            ) : (
              <Strength level={level} color={color} rest={styles.rest.color as string} />
            )}
            <QXText role="small" numberOfLines={1} style={{ color }}>
              {gear.name}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

const gearStyles = createStyles((colors) => ({
  track: {
    flexDirection: 'row',
    padding: HorizontalSize(8),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  resting: pale,
  gear: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(12),
    minHeight: HorizontalSize(128),
    borderRadius: radius.card,
  },
  chosen: litTile(colors),
  text: { color: colors.textColor },
  chosenText: { color: colors.highLightTextColor },
  rest: { color: colors.separatorColor },
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: HorizontalSize(6), height: HorizontalSize(40) },
  bar: { width: HorizontalSize(10), borderRadius: radius.round },
}))
