/*
 * Fills the shared detail page of a one-channel switch with the parts for a probe: readings, a
 * marked picture, a text below and two more buttons. The parts share no state of their own. Each
 * component looks up the protocol of the thing with `stateOf` and, being an observer, draws again
 * when the observable fields it has read change. `DEVICE_TYPE` decides most: "normal" means no
 * followed reading, and otherwise it names the reading for the mark and for the lines about the
 * limits.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { type DetailProps, useDetail } from '../../../things/detail/detailContext'
import { formatReading, temperatureSign } from '../../../things/kits/readings/format'
import { ReadingIcon, Readings } from '../../../things/kits/readings/Readings'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ThermostatPicture } from '../../../things/templates/pictures'
import type { Picture } from '../../../things/templates/template'
import { CalendarClock, ThermometerSun, Unplug } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import type { Quantity } from '../../../things/kits/readings/format'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { lacksNeededReading } from '../autoControl/ProbeAlert'
import { _effectDes } from '../autoControl/words'
import { getSensorErrors } from '../autoControl/ThresholdRows'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'

/** The temperature and the humidity that the probe measures. */
const Top = observer(function Top({ thing }: DetailProps) {
  const protocol = stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL)
  // A group shows no readings, nor does a thing without this protocol.
  if (!protocol || thing.groupThing) return null
  const isFahrenheit = protocol.unit === 'f'
  return (
    <Readings
      readings={[
        {
          quantity: 'temperature',
          name: I18n.t('Temperature'),
          value: formatReading(protocol.currentTemperature, 'temperature', isFahrenheit),
          unit: temperatureSign(isFahrenheit),
          // A press on the temperature swaps the unit, which the phone keeps. `unit` is
          // observable, so the value here and the limits in `Bottom` change together.
          onPress: () => protocol.changeUnit(),
          pressLabel: I18n.t('UJM8_SHOW_OTHER_UNIT'),
        },
        {
          quantity: 'humidity',
          name: I18n.t('Humidity'),
          value: formatReading(protocol.currentHumidity, 'humidity'),
          unit: '%',
        },
      ]}
    />
  )
})

/** The mark on the picture: the reading that the relay follows, or "none" without a probe. */
function getMark(thing: Thing, protocol: TEMPERATURE_HUMIDITY_PROTOCOL): Quantity | 'none' | undefined {
  // The errors come before the mode: with both set, the mark is "none" even if the relay is to
  // follow the temperature. A single error doesn't change the mark, so a probe that measures just
  // one reading isn't taken for a missing one.
  const { temperatureSensorError, humiditySensorError } = getSensorErrors(thing)
  if (temperatureSensorError && humiditySensorError) return 'none'
  // A relay that follows nothing gets no mark.
  return protocol.DEVICE_TYPE === 'normal' ? undefined : protocol.DEVICE_TYPE
}
/** The picture of the switch, with a mark for the reading that the relay follows. */
const ModePicture: Picture = observer(function ModePicture(look) {
  const styles = pageStyles.use()
  // A picture receives only its look, so the thing comes from the context of the detail page.
  const { thing } = useDetail()
  const protocol = stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL)
  // Without a protocol this is undefined, and the plain picture remains.
  const mark = protocol && getMark(thing, protocol)
  return (
    <View>
      <ThermostatPicture {...look} />
      {mark && (
        <View style={styles.mark}>
          {mark === 'none' ? (
            <Unplug size={HorizontalSize(44)} color={styles.markIcon.color as string} />
          ) : (
            <ReadingIcon quantity={mark} size={48} />
          )}
        </View>
      )}
    </View>
  )
})

/** What automatic control does while it is on, or why it can't. */
const Bottom = observer(function Bottom({ thing }: DetailProps) {
  const styles = pageStyles.use()
  const protocol = stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL)
  if (!protocol) return null
  // This comes before the limits are described, so the page doesn't promise an effect that can't
  // happen without the reading.
  if (lacksNeededReading(thing)) return <FaultLine text={I18n.t('AUTO_CTL_NO_PROBE')} />
  // Without automatic control a missing probe stops nothing, so it gets a plain note instead of a
  // fault line. Groups don't get the note.
  if (protocol.DEVICE_TYPE === 'normal')
    return getMark(thing, protocol) === 'none' && !thing.groupThing ? (
      <QXText role="note" style={styles.line}>
        {I18n.t('NO_SENSOR_CONNECTED')}
      </QXText>
    ) : null
  // Two lines follow, first for the high side and then for the low one, with temperatures in the
  // unit chosen in `Top`.
  const { DEVICE_TYPE: deviceType, TARGETS: targets, unit } = protocol
  return (
    <View style={styles.auto}>
      <QXText role="heading">{I18n.t('AUTO_CONTROL')}</QXText>
      {(['high', 'low'] as const).map((side) => (
        <QXText key={side} role="note" digits style={styles.line}>
          {_effectDes({ deviceType, targets }, side, unit === 'f')}
        </QXText>
      ))}
    </View>
  )
})

/** The buttons for automatic control and for its periods. */
const getOtherAction = (_isOn: boolean, thing: Thing, navigation: ScreenNavigation): DetailBarEntry[] => [
  {
    source: ThermometerSun,
    text: I18n.t('auto'),
    // `_isOn` plays no part: both buttons are there whether the relay is on or off.
    onPress: () => navigation.navigate('AutoModeScreen', { thing }),
  },
  {
    source: CalendarClock,
    text: I18n.t('AUTO_CTL_PERIODS'),
    onPress: () => navigation.navigate('AutoControlPeriodListScreen', { thing }),
  },
]

/** Shows the readings on top. The picture switches the relay, and has a mark for the reading that the relay follows. */
export default channelDetail({
  Top,
  Bottom,
  getOtherAction,
  picture: ModePicture,
})

/**
 * The components above can use this constant because they read it only when they draw, after the
 * module has loaded. `end` follows the reading direction, and its negative value lets the round
 * mark stick out beside the picture. Of `markIcon` only the colour is used, as the icon takes it
 * as a prop.
 */
const pageStyles = createStyles((colors) => ({
  mark: {
    position: 'absolute',
    bottom: 0,
    end: -HorizontalSize(20),
    width: HorizontalSize(96),
    height: HorizontalSize(96),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.appForegroundColor,
    boxShadow: '0 4px 14px rgba(13, 19, 17, 0.18)',
  },
  markIcon: { color: colors.descColor },
  auto: { alignItems: 'center', gap: HorizontalSize(6) },
  line: { textAlign: 'center' },
}))
