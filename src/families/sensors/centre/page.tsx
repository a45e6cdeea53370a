/*
 * Shows the readings of a sensor centre: temperature and humidity at the top, and below a tile
 * with a bar for each entry of `levels`. Values come from the protocol's `params` and pass through
 * `formatReading`; a tile then turns its text back into a number for the bar. All styles come from
 * one themed sheet at the end.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { formatReading, isFahrenheit, temperatureSign } from '../../../things/kits/readings/format'
import { Readings } from '../../../things/kits/readings/Readings'
import { QXText } from '../../../ui/text/QXText'
import { maxLevel, levels, SENSOR_CENTER_PROTOCOL } from './protocol'

interface TileProps {
  name: string
  /**
   * Text from `formatReading`, where the levels use the same format as humidity. `LevelTile`
   * parses it again for the width of its bar.
   */
  value: string
}
/** A reading from 0 to 10, as a number and as a bar. */
function LevelTile({ name, value }: TileProps) {
  const styles = tileStyles.use()
  // Text that isn't a number counts as 0, and a value above the maximum fills the bar: `7` gives
  // 70% and `12` gives 100%. `as const` keeps the type of a percentage, which a style's width
  // needs; a plain string wouldn't pass the type check.
  const width = `${(Math.min(maxLevel, Number(value) || 0) / maxLevel) * 100}%` as const
  return (
    <View accessible accessibilityLabel={`${name} ${writeNumber(value)}`} style={styles.tile}>
      <QXText role="note">{name}</QXText>
      <QXText role="title" digits>
        {writeNumber(value)}
      </QXText>
      <View style={styles.track}>
        <View style={[styles.fill, { width }]} />
      </View>
    </View>
  )
}

/** The page of a sensor with five readings: temperature, humidity, dust, light and noise. */
export default detailScreen(SENSOR_CENTER_PROTOCOL, function SensorCentreDetail({ thing, protocol }) {
  const styles = tileStyles.use()
  const { params } = protocol
  // The flag goes to both the temperature's number and its sign, so that the two can't disagree
  // about the unit.
  const inF = isFahrenheit(thing)
  return (
    <DetailPage
      top={
        <Readings
          readings={[
            {
              quantity: 'temperature',
              name: I18n.t('Temperature'),
              value: formatReading(params['temperature'], 'temperature', inF),
              unit: temperatureSign(inF),
            },
            {
              quantity: 'humidity',
              name: I18n.t('Humidity'),
              value: formatReading(params['humidity'], 'humidity'),
              unit: '%',
            },
          ]}
        />
      }
      hero={<DeviceDrawing thing={thing} isOn size={320} />}
    >
      <View style={styles.tiles}>
        {levels.map(({ key, name }) => (
          <LevelTile key={key} name={I18n.t(name)} value={formatReading(params[key], 'humidity')} />
        ))}
      </View>
    </DetailPage>
  )
})

/**
 * Declared below the components that use it. This works because they call `use()` only while
 * rendering, after the whole module has run. The fill has no width here, as `LevelTile` adds it as
 * a share of the track.
 */
const tileStyles = createStyles((colors) => ({
  tiles: { flexDirection: 'row', gap: HorizontalSize(20) },
  tile: {
    flex: 1,
    gap: HorizontalSize(14),
    padding: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  track: { height: HorizontalSize(10), borderRadius: radius.round, backgroundColor: colors.veilColor },
  fill: { height: '100%', borderRadius: radius.round, backgroundColor: colors.highLightTextColor },
}))
