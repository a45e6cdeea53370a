/*
 * Shows the days of the week as checkboxes and keeps the choice in its own state until the
 * header's button is pressed. A press on a row replaces that state, which redraws the rows and
 * renews the button's handler. Only that button calls `onSubmitWeeks`, so leaving the screen in
 * another way hands over nothing.
 */
import { useLayoutEffect, useState } from 'react'
import { ScrollView, Text } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXHeader } from '../headers/QXHeader'
import { Check } from '../icons'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { dayNames, toggleDay } from './DayChips'

/** Chooses days of the week, hands them over and closes itself. */
export default function WeekPickerScreen({ navigation, route }: ScreenProps<'WeekPickerScreen'>) {
  const { title = I18n.t('SCENE_TIME_REPEAT'), defaultSelect = [], onSubmitWeeks } = route.params ?? {}
  // `defaultSelect` counts only for the first render; later route params don't replace what the
  // user has chosen.
  const [days, setDays] = useState<readonly number[]>(defaultSelect)
  const styles = weekStyles.use()
  // The handler holds the `days` of its render, so it must be set again after each change. Without
  // `days` in the dependencies, the button would hand over the initial choice.
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: title,
        rightComponentText: I18n.t('Save'),
        onRightComponentPress() {
          // A copy, as the caller's type allows it to change the array, while the state is
          // read-only.
          onSubmitWeeks?.([...days])
          navigation.goBack()
        },
      }),
    )
  }, [navigation, title, days, onSubmitWeeks])
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.card}>
      {dayNames.map((name, index) => {
        // Day numbers start at 1 and indexes at 0: the first row is day 1, Sunday.
        const chosen = days.includes(index + 1)
        return (
          <QXTouchableOpacity
            key={name}
            timeOutInterval={-1}
            accessibilityRole="checkbox"
            accessibilityState={{ checked: chosen }}
            accessibilityLabel={I18n.t(name)}
            onPress={() => setDays(toggleDay(days, index + 1))}
            style={[styles.row, index > 0 && styles.next]}
          >
            <Text style={styles.name}>{I18n.t(name)}</Text>
            {chosen && <Check size={Size(40)} color={styles.mark.color} />}
          </QXTouchableOpacity>
        )
      })}
    </ScrollView>
  )
}

const weekStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  card: {
    margin: HorizontalSize(32),
    borderRadius: Size(24),
    backgroundColor: colors.itemBackgroundColor,
  },
  row: {
    minHeight: Size(104),
    marginHorizontal: HorizontalSize(32),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  next: { borderTopWidth: 1, borderColor: colors.separatorColor },
  name: { fontSize: Size(32), color: colors.textColor },
  mark: { color: colors.highLightTextColor },
}))
