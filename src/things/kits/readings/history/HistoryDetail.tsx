import { useLayoutEffect, useRef } from 'react'
import { ScrollView } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { ChartCard } from '../../../../ui/charts/ChartCard'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { Download } from '../../../../ui/icons'
import { QXTabView } from '../../../../ui/lists/QXTabView'
import { Page } from '../../../../ui/page/Page'
import { type Quantity } from '../format'
import type { NormalHistory } from './normaliseHistory'
import { plans, type Span } from './plans'

declare module '../../../../core/module' {
  interface Routes {
    HistoryDetail: {
      data: NormalHistory
      /** "℃" or "℉" */
      tempUnit: string
      /** When the cloud has told it. */
      chartBeginDate: number
      humiText?: string
      /** For devices that measure one thing alone. */
      only?: Quantity
      _onPressDownload(): unknown
    }
  }
}

const tabs = [
  { span: 'day', title: 'UJM8_DAY' },
  { span: 'week', title: 'HISTORY_LAST_WEEK' },
  { span: 'month', title: 'UJM8_Month' },
  { span: 'halfYear', title: 'UJM8_YEAR' },
] as const
const quantities = ['temperature', 'humidity'] as const

type Params = ScreenProps<'HistoryDetail'>['route']['params']

function Charts({ span, data, tempUnit, chartBeginDate, humiText, only }: Params & { span: Span }) {
  const styles = pageStyles.use()
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {quantities
        .filter((quantity) => !only || quantity === only)
        .map((quantity) => {
          const isTemperature = quantity === 'temperature'
          const name = isTemperature ? I18n.t('UJM8_TEMP') : (humiText ?? I18n.t('UJM8_HUM'))
          return (
            <ChartCard
              key={quantity}
              title={name}
              label={name}
              plan={plans[span](data[isTemperature ? 'tempHistory' : 'humHistory'], quantity, chartBeginDate)}
              unit={isTemperature ? tempUnit : '%'}
              height={Size(480)}
            />
          )
        })}
    </ScrollView>
  )
}

/** What a device has measured in the last day, week, month and half year. */
export default function HistoryDetail({ navigation, route }: ScreenProps<'HistoryDetail'>) {
  const { params } = route
  const download = useRef(params._onPressDownload)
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
    <Page scrolls={false}>
      <QXTabView
        isTabScroll={false}
        tabList={tabs.map(({ span, title }) => ({
          key: span,
          title: I18n.t(title),
          content: <Charts {...params} span={span} />,
        }))}
      />
    </Page>
  )
}

const pageStyles = createStyles(() => ({ content: { gap: HorizontalSize(28), padding: HorizontalSize(28) } }))
