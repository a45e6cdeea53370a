/*
 * Keeps the chosen days in local state until the header's save action passes them on, so a page
 * left in another way never calls `onSubmitWeeks`. Days are numbered from 1 in the order of
 * `dayNames`.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { dayNames } from '../../core/util/TimeUtil'
import { Group } from '../page/Group'
import { Page, useHeader } from '../page/Page'
import { Row } from '../page/Row'
import { toggleDay } from '../pickers/DayChips'

/** Lets the user choose days of the week, hands them to `onSubmitWeeks` and closes itself. */
export default function WeekPickerScreen({ navigation, route }: ScreenProps<'WeekPickerScreen'>) {
  const { title = I18n.t('SCENE_TIME_REPEAT'), defaultSelect = [], onSubmitWeeks } = route.params ?? {}
  const [days, setDays] = useState<readonly number[]>(defaultSelect)
  const save = () => {
    onSubmitWeeks?.([...days])
    navigation.goBack()
  }
  // Both lists are copied, since `sort` changes an array in place, and sorted, so that the order
  // of presses doesn't count: [3, 1] and [1, 3] both give "1,3".
  const isChanged = [...days].sort().join() !== [...defaultSelect].sort().join()
  useHeader(navigation, title, I18n.t('SAVE'), save, isChanged)
  return (
    <Page>
      <Group>
        {dayNames.map((name, index) => (
          <Row
            key={name}
            name={I18n.t(name)}
            picked={days.includes(index + 1)}
            several
            onPress={() => setDays(toggleDay(days, index + 1))}
          />
        ))}
      </Group>
    </Page>
  )
}
