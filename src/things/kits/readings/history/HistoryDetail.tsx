/*
 * Draws a device's history from the params of the route, without a request of its own. The page's
 * one piece of state is the chosen span: the bar sets it, and `Charts` uses it to pick the plan
 * for each quantity. The button in the header runs the export that came with the params.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import { Size } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { ChartCard } from '../../../../ui/charts/ChartCard'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { Download } from '../../../../ui/icons'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import { Page } from '../../../../ui/page/Page'
import { type Quantity } from '../format'
import type { NormalHistory } from './normaliseHistory'
import { plans, type Span } from './plans'

/**
 * Adds this page to the shared `Routes`, from which `ScreenProps<'HistoryDetail'>` takes the type
 * of the params.
 */
declare module '../../../../core/module' {
  interface Routes {
    HistoryDetail: {
      data: NormalHistory
      /** "℃" or "℉" */
      tempUnit: string
      /** When the cloud has sent the history. */
      chartBeginDate: number
      /** How old a stored history is. */
      note?: string
      humiText?: string
      /** For devices that measure only one of the two. */
      only?: Quantity
      _onPressDownload(): unknown
    }
  }
}

/**
 * The first word is a key of `plans` and the second that of its text. The bar shows them in this
 * order.
 */
const spans = [
  ['day', 'UJM8_DAY'],
  ['week', 'HISTORY_LAST_WEEK'],
  ['month', 'UJM8_Month'],
  ['halfYear', 'UJM8_YEAR'],
] as const
const quantities = ['temperature', 'humidity'] as const

type Params = ScreenProps<'HistoryDetail'>['route']['params']

/**
 * The values in `data` are already in the unit of `tempUnit`, which is just written beside them.
 * Each plan ends at `chartBeginDate` and not at the present time, so the values of an older
 * history stay at the hours they belong to.
 */
const Charts = ({ span, data, tempUnit, chartBeginDate, note, humiText, only }: Params & { span: Span }) =>
  quantities
    .filter((quantity) => !only || quantity === only)
    .map((quantity) => {
      const isTemperature = quantity === 'temperature'
      const name = isTemperature ? I18n.t('UJM8_TEMP') : (humiText ?? I18n.t('UJM8_HUM'))
      return (
        <ChartCard
          key={quantity}
          historyId={span}
          title={name}
          label={name}
          plan={plans[span](data[isTemperature ? 'tempHistory' : 'humHistory'], quantity, chartBeginDate)}
          unit={isTemperature ? tempUnit : '%'}
          height={Size(480)}
          note={note}
        />
      )
    })

/** What a device has measured in the last day, week, month and half year. */
export default function HistoryDetail({ navigation, route }: ScreenProps<'HistoryDetail'>) {
  const { params } = route
  const [span, setSpan] = useState<Span>('day')
  // Keeps the function of the first render, so the effect below can call it without naming it as a
  // dependency. Another function in later params would not be picked up.
  const download = useRef(params._onPressDownload)
  // A layout effect, so that the header has its title and button before the page is first painted.
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightImage({
        centerText: I18n.t('UJM8_HISTORY'),
        rightComponentImage: Download,
        rightComponentLabel: I18n.t('HISTORY_DOWNLOAD'),
        onRightComponentPress: () => void download.current(),
      }),
    )
  }, [navigation])
  return (
    <Page>
      <ChoiceBar<Span>
        label={I18n.t('UJM8_HISTORY')}
        choices={spans.map(([value, text]) => ({ value, text: I18n.t(text) }))}
        value={span}
        onPress={setSpan}
      />
      <Charts {...params} span={span} />
    </Page>
  )
}
