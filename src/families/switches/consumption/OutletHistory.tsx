import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import type { TextKey } from '../../../core/texts/I18n'
import { askThing } from '../../../things/command/askThing'
import { MonthChart } from '../../../ui/charts/MonthChart'
import { toMonths } from '../../../ui/charts/months'
import { counterOf } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import { addDays, histories, readHistory } from './histories'
import { useHistory } from './useHistory'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  /** Shows the sum of these outlets. */
  outlets: readonly number[]
  title: TextKey
}

/**
 * Asks for one outlet after the other, as a device answers one question at a time. Stores the answers only when all are there,
 * as the page shows their sum.
 */
async function askOutlets(thing: Thing, outlets: readonly number[]): Promise<void> {
  const counter = counterOf(thing)
  if (!counter) return
  const answers = new Map<number, string>()
  for (const outlet of outlets) {
    const config = await askThing(thing, counter.queryHistoryKWHParams(outlet))
    const key = Object.keys(config).find((name) => name.startsWith('kwhHistories_'))
    if (!key) continue
    readHistory(config[key], histories.outlet) // fails with a text that is none
    answers.set(outlet, config[key])
  }
  for (const [outlet, text] of answers) counter.setHistoryKWH(outlet, text)
}

/** The outlets' stored histories. Leaves out what can't be read. */
function readOutlets(thing: Thing, outlets: readonly number[]): number[] {
  const days = outlets.flatMap((outlet) => {
    try {
      return [readHistory(counterOf(thing)?.getHistoryKWH(outlet), histories.outlet)]
    } catch {
      return [] // not asked yet, or reported in pieces
    }
  })
  return addDays(days)
}

/** The daily consumption of outlets, by month. Updated when the device reports. */
export const OutletHistory = observer(function OutletHistory({ thing, navigation, outlets, title }: Props) {
  const { at } = useHistory(navigation, () => askOutlets(thing, outlets))
  return <MonthChart title={title} months={at ? toMonths(readOutlets(thing, outlets), at) : []} isLoading={!at} />
})
