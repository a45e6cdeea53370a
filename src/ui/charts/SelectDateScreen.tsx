/*
 * Shows a history's months as rows and hands the chosen one back through a callback in the route's
 * parameters. The module declaration adds those parameters to the shared `Routes`, which types the
 * navigation to this screen.
 */
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { writeMonth, writeReading } from '../../core/util/words'
import { Group } from '../page/Group'
import { Page, useHeader } from '../page/Page'
import { Row } from '../page/Row'
import { type ChartsObj, listMonths } from './months'

declare module '../../core/module' {
  interface Routes {
    SelectDateScreen: {
      currentMonth: number | string
      chartsObj: ChartsObj
      callBack(month: string): void
    }
  }
}

/** Lists the months of a history with their totals, for the user to choose one. */
export default function SelectDateScreen({ navigation, route }: ScreenProps<'SelectDateScreen'>) {
  const { currentMonth, chartsObj, callBack } = route.params
  useHeader(navigation, I18n.t('CHART_MONTH'))
  // Reports the month as text, counted from 1, so March is "3", and then closes the screen.
  const choose = (month: number) => {
    callBack(String(month))
    navigation.goBack()
  }
  // `Date` counts months from 0, hence the subtraction; `currentMonth` may be text, so it is
  // converted before comparing.
  return (
    <Page>
      <Group>
        {listMonths(chartsObj).map((record) => (
          <Row
            key={record.month}
            name={writeMonth(new Date(record.year, record.month - 1))}
            value={writeReading(record.monthSumNum.toFixed(2), 'kWh')}
            picked={record.month === Number(currentMonth)}
            onPress={() => choose(record.month)}
          />
        ))}
      </Group>
    </Page>
  )
}
