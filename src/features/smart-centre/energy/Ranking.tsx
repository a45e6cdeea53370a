/*
 * Draws the list of the meters that used most, for the period currently shown in the comparison
 * chart. It reads that period's page from consumption.compared, so moving the chart to another
 * month or week changes the list too. Each meter gets its place, name, home and consumption, with
 * a bar measured against the first meter. A press opens the meter's statistics where these are
 * available.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import type { RankedMeter } from '../../../connectivity/http/requests/energy'
import { Group } from '../../../ui/page/Group'
import { TouchableOrView } from '../../../ui/small/TouchableOrView'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { DEVICE_SETTING_IMAGE } from '../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXImage } from '../../../ui/touch/QXImage'
import type { Consumption } from './Consumption'
import { mayOpenStatistics, openStatistics } from './openStatistics'
import { writeKwh } from './Totals'

/**
 * Plain values taken from the observed page, which is why Meter itself need not be an observer.
 */
interface MeterProps {
  meter: RankedMeter
  place: number
  /** The consumption of the first meter, whose bar has the full length. */
  maxPower: number
  /**
   * Undefined if the meter's statistics cannot be opened. The row then has no arrow, but an empty
   * view of the same size keeps the figures aligned.
   */
  onPress: (() => void) | undefined
}
function Meter({ meter, place, maxPower, onPress }: MeterProps) {
  const styles = rankStyles.use()
  const { name, familyName, power } = meter
  // Written once and used both on screen and in the spoken label, so the two cannot differ.
  const used = writeReading(writeKwh(power), 'kWh')
  // The bar's width is a share of maxPower: with a maximum of 8, a meter that used 2 gets 100 * 2
  // / 8 = 25%. A maximum of 0 gives 0%, as dividing by it would yield no valid width.
  return (
    <TouchableOrView
      accessible
      accessibilityLabel={spoken(place, name, used, familyName)}
      onPress={onPress}
      style={styles.row}
    >
      <QXText role="heading" digits style={styles.place}>
        {place}
      </QXText>
      <View style={styles.texts}>
        <View style={styles.line}>
          <QXText role="row" numberOfLines={1} style={styles.name}>
            {name}
          </QXText>
          <QXText role="value" digits>
            {used}
          </QXText>
        </View>
        <QXText role="note" numberOfLines={1}>
          {familyName}
        </QXText>
        <View style={styles.track}>
          <View style={[styles.bar, { width: `${maxPower ? (100 * power) / maxPower : 0}%` }]} />
        </View>
      </View>
      {onPress ? (
        <QXImage source={DEVICE_SETTING_IMAGE.ITEM_ARROW} needRTL style={styles.arrow} />
      ) : (
        <View style={styles.arrow} />
      )}
    </TouchableOrView>
  )
}

/** The meters that have used most in the period of the chart above. */
export const Ranking = observer(function Ranking({
  consumption,
  navigation,
}: {
  consumption: Consumption
  navigation: ScreenNavigation
}) {
  const styles = rankStyles.use()
  // While the period is loading, shown is undefined and the ranking falls back to an empty list.
  const { ranking = [] } = consumption.compared.shown ?? {}
  if (consumption.compared.hasFailed) return null // the chart above shows the failure, and offers to try again
  // An empty ranking has two meanings, told apart by shown: a loaded page without meters says
  // there is no data, a missing page says it is loading. The first entry sets the scale for the
  // bars, so the list must arrive with the largest consumer first; reading it without a check
  // holds because map does not run on an empty list. The key joins device and outlet, since
  // outlets of one device can be ranked separately.
  return (
    <Group title={I18n.t('DEVICE_CONSUMPTION_RANKING')}>
      {ranking.length === 0 && (
        <QXText role="note" style={styles.empty}>
          {I18n.t(consumption.compared.shown ? 'DC_NOT_DATA' : 'LOADING')}
        </QXText>
      )}
      {ranking.map((meter, index) => (
        <Meter
          key={`${meter.deviceid} ${meter.outlet ?? 0}`}
          meter={meter}
          place={index + 1}
          maxPower={ranking[0]!.power}
          onPress={mayOpenStatistics(meter) ? () => void openStatistics(navigation, meter) : undefined}
        />
      ))}
    </Group>
  )
})

/**
 * The track clips its content, so a bar never reaches beyond the rounded ends. The fixed minimum
 * width of the place keeps the names in line.
 */
const rankStyles = createStyles((colors) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(24),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
  },
  place: { minWidth: HorizontalSize(28), textAlign: 'center', color: colors.highLightTextColor },
  texts: { flex: 1, gap: VerticalSize(4) },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(20) },
  name: { flex: 1 },
  track: {
    height: VerticalSize(8),
    marginTop: VerticalSize(6),
    overflow: 'hidden',
    borderRadius: radius.round,
    backgroundColor: colors.buttonUnselectColor,
  },
  bar: { height: '100%', borderRadius: radius.round, backgroundColor: colors.highLightTextColor },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32) },
  empty: { padding: HorizontalSize(30), textAlign: 'center' },
}))
