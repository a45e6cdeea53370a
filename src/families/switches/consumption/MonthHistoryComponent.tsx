/*
 * Shows consumption by month, with the cost where the device has one. The device answers with a
 * list of daily values, which `toMonths` groups by counting from the time of the history. The
 * chart reports how far the user has gone back, and the figures above it follow that number.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { askThing } from '../../../things/command/askThing'
import { Figures } from '../../../ui/charts/Figures'
import { MonthChart } from '../../../ui/charts/MonthChart'
import { toMonths } from '../../../ui/charts/months'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { hasCost } from '../metering/isMeter'
import { histories, readHistory } from './histories'
import { getPayable, useRate } from './rate'
import { useHistory } from './useHistory'

async function askDailyConsumption(thing: Thing): Promise<number[]> {
  const { hundredDaysKwhData } = await askThing(thing, { hundredDaysKwh: 'get' }, mdnsPath.LAN_CONTROL_HUNDREDDAYSKWH)
  return readHistory(hundredDaysKwhData, histories.hundredDays)
}

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}

/** One month's consumption and its cost, for devices that store 100 days. */
export const MonthHistoryComponent = observer(function MonthHistoryComponent({ thing, navigation }: Props) {
  const { history, at } = useHistory(navigation, () => askDailyConsumption(thing))
  // An empty list stands for a history that hasn't arrived; the chart tells the two apart by
  // `isLoading`.
  const months = history ? toMonths(history, at) : []
  /** How many months the user has gone back. */
  const [back, setBack] = useState(0)
  const rate = useRate(thing)
  // If `back` is 3 and a newer history has only three months, `months[3]` is undefined and the
  // last one, index 2, is used. With no months at all, `sum` is undefined and both figures show
  // '--', whereas a sum of 0 is written as 0.00.
  const sum = (months[back] ?? months.at(-1))?.monthSumNum // the oldest month may have dropped out
  const consumed = { label: I18n.t('POWER_DETECTION_CONSUMED'), value: sum?.toFixed(2) ?? '--', unit: 'kWh' }
  const payable = {
    label: I18n.t('POWER_DETECTION_PAYABLE'),
    value: sum === undefined ? '--' : getPayable(rate, sum),
  }
  return (
    <>
      <Group>
        <Figures figures={hasCost(thing) ? [consumed, payable] : [consumed]} />
      </Group>
      <MonthChart title="POWER_EVERY_USE" months={months} isLoading={!history} onBack={setBack} />
    </>
  )
})
