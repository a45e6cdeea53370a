import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { dayNames, toggleDay } from '../../../ui/pickers/DayChips'
import { openSheet } from './openSheet'

interface WeekPicker {
  /** Days of the week, 1 is Sunday. */
  defaultSelect: readonly number[]
  /** May get an empty list. */
  onSubmitWeeks(days: number[]): void
}

function WeekPickerModal({ defaultSelect, onSubmitWeeks, close }: WeekPicker & { close(): void }) {
  const [days, setDays] = useState<readonly number[]>(defaultSelect)
  const submit = () => {
    onSubmitWeeks([...days])
    close()
  }
  return (
    <>
      <Group>
        {dayNames.map((name, index) => (
          <Row
            key={name}
            several
            name={I18n.t(name)}
            picked={days.includes(index + 1)}
            onPress={() => setDays(toggleDay(days, index + 1))}
          />
        ))}
      </Group>
      <MainButton name={I18n.t('CONFIRM')} onPress={submit} />
    </>
  )
}

/** On which days something repeats. */
export const openWeekPicker = (props: WeekPicker): void =>
  openSheet({ title: I18n.t('SCENE_TIME_REPEAT') }, (close) => <WeekPickerModal {...props} close={close} />)
