/*
 * Opens a sheet in which the user picks days of the week, with single chips or a row that sets
 * several at once. Chips and rows write the same state, so a row shows as picked however its days
 * came together. The caller gets the days when the button is pressed; closing the sheet in another
 * way drops them.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { DayChips } from '../../../ui/pickers/DayChips'
import { createWeeksStr } from '../sceneWords'
import { openSheet } from '../../../ui/lists/openSheet'

interface WeekPicker {
  /** Days of the week, 1 is Sunday. */
  defaultSelect: readonly number[]
  /** May get an empty list. */
  onSubmitWeeks(days: number[]): void
}

/** Choices that set several days at once: every day, Monday to Friday, weekend. */
const presets: readonly number[][] = [
  [1, 2, 3, 4, 5, 6, 7],
  [2, 3, 4, 5, 6],
  [1, 7],
]

function WeekPickerModal({ defaultSelect, onSubmitWeeks, close }: WeekPicker & { close(): void }) {
  const styles = weekStyles.use()
  // Starts with the caller's days and then belongs to the sheet. The order of picking doesn't
  // matter to the rows: 7, 1 is sorted to 1, 7 and marks the weekend.
  const [days, setDays] = useState<readonly number[]>(defaultSelect)
  const submit = () => {
    // Hands over a fresh array, because the state can be the caller's own default list or one of
    // the shared presets, which must not be changed from outside.
    onSubmitWeeks([...days])
    close()
  }
  return (
    <>
      <Group>
        <View style={styles.days}>
          <DayChips days={days} onChange={setDays} />
        </View>
        {presets.map((some) => (
          <Row
            key={some.join()}
            name={createWeeksStr(some)}
            picked={some.join() === [...days].sort().join()}
            onPress={() => setDays(some)}
          />
        ))}
      </Group>
      <MainButton name={I18n.t('CONFIRM')} onPress={submit} />
    </>
  )
}

/** Opens a sheet to choose days of the week. */
export const openWeekPicker = (props: WeekPicker): void =>
  openSheet({ title: I18n.t('SCENE_TIME_REPEAT') }, (close) => <WeekPickerModal {...props} close={close} />)

const weekStyles = createStyles((colors) => ({
  days: { padding: HorizontalSize(30), backgroundColor: colors.itemBackgroundColor },
}))
