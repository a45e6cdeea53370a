/*
 * Shows days as round buttons and keeps the choice in its own state. `actDays` merely fills that
 * state at the first render, so later changes of the prop have no effect unless the component is
 * mounted anew. A press updates the state and calls `onPressDay` at once; `onChangeActDays`
 * follows from an effect after the render. A ref carries the fact of a long press over to the
 * press that may follow it.
 */
import { useEffect, useRef, useState } from 'react'
import { View, type StyleProp, type ViewStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { getChipName } from '../../../ui/pickers/DayChips'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

export interface Day {
  id: string
  /**
   * The accessibility label, even where `number` supplies the visible name. Without it the id is
   * used.
   */
  text?: string
  /** Day of the week, 0 is Sunday. Its name is shortened to fit into the circle. */
  number?: number
}
interface Props {
  days?: readonly Day[]
  /** Chosen at the start. */
  actDays?: readonly Day[]
  /**
   * True by default. A press on the chosen day then does nothing, so `onPressDay` isn't called for
   * it. When false, a press adds or removes the day, and the choice can become empty.
   */
  onlyChooseOne?: boolean
  /** A long press doesn't also count as a short one when it ends. */
  mutuallyExclusivePress?: boolean
  title?: string
  onPressDay?(day: Day): void
  onLongPressDay?(day: Day): void
  /**
   * Also called once after mounting, with the days chosen at the start.
   */
  onChangeActDays?(days: readonly Day[]): void
  style?: StyleProp<ViewStyle>
}

/** Days of the week as circles in a row; one of them is chosen, or several. */
export function DaySelector(props: Props) {
  const { days = [], actDays = [], onlyChooseOne = true, mutuallyExclusivePress = true, title, style } = props
  const { onPressDay, onLongPressDay, onChangeActDays } = props
  const styles = dayStyles.use()
  const [chosen, setChosen] = useState(actDays)
  const wasLong = useRef(false)
  const latestOnChange = useRef(onChangeActDays)
  // Runs after each render and stands before the next effect, so that one calls the newest
  // callback. With the callback as a dependency instead, a parent passing a new function each time
  // would be notified without a change.
  useEffect(() => void (latestOnChange.current = onChangeActDays))
  useEffect(() => void latestOnChange.current?.(chosen), [chosen])

  const press = (day: Day) => {
    // Uses up the mark left by `longPress`: one press is ignored, and the one after it counts
    // again.
    if (mutuallyExclusivePress && wasLong.current) return void (wasLong.current = false)
    const isChosen = chosen.some(({ id }) => id === day.id)
    if (isChosen && onlyChooseOne) return
    if (onlyChooseOne) setChosen([day])
    else setChosen(isChosen ? chosen.filter(({ id }) => id !== day.id) : [...chosen, day])
    onPressDay?.(day)
  }
  const longPress = (day: Day) => {
    // Here a long press chooses the day first and is then reported as a long press too.
    if (!mutuallyExclusivePress) press(day)
    if (!onLongPressDay) return
    wasLong.current = mutuallyExclusivePress
    onLongPressDay(day)
  }
  return (
    <View style={[styles.selector, style]}>
      {!!title && <QXText role="note">{title}</QXText>}
      <View accessibilityRole={onlyChooseOne ? 'radiogroup' : undefined} style={styles.row}>
        {days.map((day) => {
          const isChosen = chosen.some(({ id }) => id === day.id)
          return (
            <QXTouchableOpacity
              key={day.id}
              accessibilityRole={onlyChooseOne ? 'radio' : 'checkbox'}
              accessibilityLabel={day.text ?? day.id}
              aria-checked={isChosen}
              timeOutInterval={-1}
              hitSlop={4}
              onPress={() => press(day)}
              onLongPress={() => longPress(day)}
              style={[styles.day, isChosen && styles.chosen]}
            >
              <QXText role="small" numberOfLines={1} style={isChosen ? styles.chosenText : styles.text}>
                {day.number === undefined ? (day.text ?? day.id) : getChipName(day.number)}
              </QXText>
            </QXTouchableOpacity>
          )
        })}
      </View>
    </View>
  )
}

const dayStyles = createStyles((colors) => ({
  selector: { gap: HorizontalSize(20) },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: Size(8) },
  day: {
    flex: 1,
    maxWidth: 44,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.buttonUnselectColor,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { color: colors.buttonUnselectTextColor },
  chosenText: { color: colors.buttonTitleColor },
}))
