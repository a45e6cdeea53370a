import dayjs from 'dayjs'
import { useEffect, useMemo, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, screenWidth, Size } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenNavigation } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { ChevronRight } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { getMirror } from '../../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { type Quantity, temperatureSign } from '../format'
import { exportHistory } from './exportHistory'
import { HistoryChart } from './HistoryChart'
import { normaliseHistory } from './normaliseHistory'
import { plans } from './plans'
import { type KnownHistory, readHistory } from './readHistory'
import { type ShowType, TempHumChartTabs } from './TempHumChartTabs'

interface Props {
  deviceid: string
  /** 1 is Fahrenheit. */
  tempUnit?: number
  navigation: ScreenNavigation
  /** A device that comes back is read again. */
  online: boolean
  /** No for a page that shows by other means that it is loading. */
  showLoading?: boolean
  /** Name of the humidity, where it has one of its own. */
  humiText?: string
  /** For devices that measure one thing alone. */
  only?: Quantity
  /** The device's relay, if it has one. */
  switchs?: string
}

interface Shown extends KnownHistory {
  isNew: boolean
}
/** Read each time that the page comes to the front. Until the first answer there is nothing. */
function useHistory({ deviceid, navigation, online }: Pick<Props, 'deviceid' | 'navigation' | 'online'>) {
  const [shown, setShown] = useState<Shown>()
  useEffect(() => {
    let isOpen = true
    let last = 0
    const load = async () => {
      const turn = ++last
      const { history, isNew } = await readHistory(deviceid)
      if (isOpen && turn === last) setShown({ date: Date.now(), data: {}, ...history, isNew })
    }
    void load()
    const stop = navigation.addListener('focus', () => void load())
    return () => {
      isOpen = false
      stop()
    }
  }, [deviceid, navigation, online])
  return shown
}

/** The last 24 hours of a device's readings. A touch on the chart opens all of its history. */
export function HistoryCharts(props: Props) {
  const { deviceid, tempUnit = 0, navigation, showLoading = true, humiText, only, switchs } = props
  const styles = cardStyles.use()
  const shown = useHistory(props)
  const isFahrenheit = tempUnit === 1
  const [type, setType] = useState<ShowType>('temp')
  const quantity = only ?? (type === 'temp' ? 'temperature' : 'humidity')
  const data = useMemo(() => shown && normaliseHistory(shown.data, shown.date, isFahrenheit), [shown, isFahrenheit])
  const isTemperature = quantity === 'temperature'
  const history = data?.[isTemperature ? 'tempHistory' : 'humHistory']
  const unit = temperatureSign(isFahrenheit)
  const name = isTemperature ? I18n.t('UJM8_TEMP') : (humiText ?? I18n.t('UJM8_HUM'))
  const open = () =>
    navigation.push('HistoryDetail', {
      data,
      tempUnit: unit,
      chartBeginDate: shown!.date,
      humiText,
      only,
      _onPressDownload: () => exportHistory(deviceid, isFahrenheit),
    })
  const isOld = shown && !shown.isNew && Boolean(shown.data.tempHistory ?? shown.data.humHistory)
  return (
    <View style={styles.card}>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('UJM8_HISTORY')}
        disabled={!data}
        disabledStyle={{}}
        onPress={open}
        style={styles.head}
      >
        <QXText role="heading" style={styles.title}>
          {I18n.t('UJM8_HISTORY')}
        </QXText>
        {isOld && (
          <QXText role="small" digits>
            {I18n.t('HISTORY_AS_OF', { time: dayjs(shown.date).format('MM/DD HH:mm') })}
          </QXText>
        )}
        <View style={getMirror(true)}>
          <ChevronRight size={HorizontalSize(36)} color={styles.arrow.color as string} />
        </View>
      </QXTouchableOpacity>
      <TempHumChartTabs hideTab={Boolean(only)} currentShowType={type} setCurrentShowType={setType} switchs={switchs} />
      {(showLoading || history) && (
        <HistoryChart
          key={quantity}
          plan={history && plans.day(history, quantity, shown!.date)}
          name={name}
          unit={isTemperature ? unit : '%RH'}
          size={[screenWidth() - Size(120), Size(360)]}
          showPoint
          isSmall
          onPress={open}
        />
      )}
    </View>
  )
}

const cardStyles = createStyles((colors) => ({
  card: {
    gap: HorizontalSize(20),
    padding: HorizontalSize(30),
    paddingTop: HorizontalSize(14),
    borderRadius: radius.card,
    backgroundColor: colors.appForegroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12), minHeight: 44 },
  title: { flex: 1 },
  arrow: { color: colors.descColor },
}))
