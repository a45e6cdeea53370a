import { observer } from 'mobx-react-lite'
import { useEffect, useMemo, useState } from 'react'
import { Size } from '../../../../core/look/measures'
import type { ScreenNavigation } from '../../../../core/module'
import { useReturn } from '../../../../core/navigation/useReturn'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { useSecondTry } from '../../../../core/session/useSecondTry'
import { I18n } from '../../../../core/texts/I18n'
import { now } from '../../../../core/util/now'
import { writeMoment } from '../../../../core/util/words'
import { ChartCard } from '../../../../ui/charts/ChartCard'
import { type Quantity, temperatureSign } from '../format'
import { exportHistory } from './exportHistory'
import { normaliseHistory } from './normaliseHistory'
import { plans } from './plans'
import { type KnownHistory, readHistory, readKnownHistory } from './readHistory'

interface Props {
  deviceid: string
  /** 1 is Fahrenheit. */
  tempUnit?: number
  navigation: ScreenNavigation
  /** Whether the device is online. The history is read again when it comes back. */
  online: boolean
  /** False for a page that already shows that it is loading. */
  showLoading?: boolean
  /** Name of the humidity, where it has one of its own. */
  humiText?: string
  /** For devices that measure only one of the two. */
  only?: Quantity
}

const quantities = ['temperature', 'humidity'] as const

/** The history that is shown. `isNew`: it has come from the cloud just now. */
interface Shown extends KnownHistory {
  isNew: boolean
}
/**
 * Reads the history each time that the user comes to the page and when the network is back. Until the first answer, `shown`
 * is the stored history.
 */
function useHistory({ deviceid, navigation, online }: Pick<Props, 'deviceid' | 'navigation' | 'online'>) {
  const [shown, setShown] = useState<Shown>()
  const [attempt, setAttempt] = useState(0)
  const { isNetConnected } = netWorkStore.network
  const readAgain = () => setAttempt((before) => before + 1)
  useReturn(navigation, readAgain)
  useSecondTry(shown?.isNew === false, readAgain)
  useEffect(() => {
    let isOpen = true
    void readKnownHistory(deviceid).then((known) => {
      if (isOpen && known) setShown((newer) => newer ?? { ...known, isNew: false })
    })
    void readHistory(deviceid).then(({ history, isNew }) => {
      if (isOpen) setShown({ date: now(), data: {}, ...history, isNew })
    })
    return () => void (isOpen = false)
  }, [deviceid, online, attempt, isNetConnected])
  const retry = () => {
    setShown(undefined)
    readAgain()
  }
  return { shown, retry }
}

/** The last 24 hours of a device's readings. A touch on the chart opens all of its history. */
export const HistoryCharts = observer(function HistoryCharts(props: Props) {
  const { deviceid, tempUnit = 0, navigation, showLoading = true, humiText, only } = props
  const { shown, retry } = useHistory(props)
  const isFahrenheit = tempUnit === 1
  const [chosen, setChosen] = useState<Quantity>('temperature')
  const quantity = only ?? chosen
  const data = useMemo(() => shown && normaliseHistory(shown.data, shown.date, isFahrenheit), [shown, isFahrenheit])
  const isTemperature = quantity === 'temperature'
  const history = data?.[isTemperature ? 'tempHistory' : 'humHistory']
  const unit = temperatureSign(isFahrenheit)
  const nameOf = (one: Quantity) => (one === 'temperature' ? I18n.t('UJM8_TEMP') : (humiText ?? I18n.t('UJM8_HUM')))
  const name = nameOf(quantity)
  const isUnread = shown && !shown.isNew
  const isOld = isUnread && Boolean(shown.data.tempHistory ?? shown.data.humHistory)
  const note = isOld ? I18n.t('HISTORY_AS_OF', { time: writeMoment(shown.date) }) : undefined
  const open = () =>
    navigation.push('HistoryDetail', {
      data,
      tempUnit: unit,
      chartBeginDate: shown!.date,
      note,
      humiText,
      only,
      _onPressDownload: () => exportHistory(deviceid, isFahrenheit),
    })
  const title = I18n.t('UJM8_HISTORY')
  return (
    <ChartCard<Quantity>
      historyId={quantity}
      title={title}
      label={`${title}, ${name}`}
      choicesLabel={title}
      choices={only ? undefined : quantities.map((value) => ({ value, text: nameOf(value) }))}
      choice={quantity}
      onChoice={setChosen}
      plan={history && plans.day(history, quantity, shown!.date)}
      isLoading={showLoading && !history}
      onRetry={isUnread && !isOld ? retry : undefined}
      unit={isTemperature ? unit : '%'}
      height={Size(360)}
      onOpen={data && open}
      note={note}
    />
  )
})
