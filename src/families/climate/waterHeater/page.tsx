/*
 * Builds the page of a water heater from its reported state. The heater's kind decides which
 * temperature is shown: the water's own with a tank, the target without one. A fault overrides
 * nearly everything: it recolours the picture, replaces the reading, and turns the power and
 * temperature actions into a message. Otherwise the tile opens TemperatureSheet, which sends the
 * new target itself.
 */
import { observer } from 'mobx-react-lite'
import { mideaError } from '../../../core/errors/mideaError'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { writeLength, writeReading } from '../../../core/util/words'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { Thermometer } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Degrees } from '../../../things/kits/target/Degrees'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { useSheet } from '../../../things/kits/appliance/useSheet'
import { ValueTiles } from '../../../things/kits/appliance/ValueTiles'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { getWaterHeaterFault } from './faults'
import { MIDEA_WATER_HEATER_PROTOCOL } from './protocol'
import { TemperatureSheet } from './TemperatureSheet'
import { getWaterColor, WaterGlobe } from './WaterGlobe'

/**
 * Shared by the power button and the page's picture, so both use the same error settings as the
 * command of the temperature sheet.
 */
const options = { customErrorConfig: mideaError }
const amber = '#E7A12C'

/** Says what the heater does now. */
function getState(protocol: MIDEA_WATER_HEATER_PROTOCOL): string {
  // Before the first report it isn't known whether the heater is off, so dashes are shown instead
  // of a claim.
  if (!protocol.isOn()) return protocol.isReported ? I18n.t('ALREADY_OFF') : '--'
  if (protocol.isHeating()) return I18n.t('heating')
  // The heater is on but doesn't heat. The page asks for this text only without a fault, so a
  // fault never ends up here as "Ready".
  return I18n.t(protocol.hasTank() ? 'WARMING' : 'STANDBY')
}
/** Says how long the heater still needs; undefined if it has reported no time. */
function describeRest({ end_time_hour: hours, end_time_minute: minutes }: MIDEA_WATER_HEATER_PROTOCOL) {
  if (hours === undefined && minutes === undefined) return undefined
  // One reported part is enough, as the other counts as zero. The length is passed in seconds: 1
  // hour and 20 minutes give 3600 + 1200 = 4800.
  return I18n.t('REMAING_H_MIN', { time: writeLength((hours ?? 0) * 3600 + (minutes ?? 0) * 60) })
}

/** The temperature in the middle, and what it is the temperature of. */
const getShown = (protocol: MIDEA_WATER_HEATER_PROTOCOL) =>
  protocol.hasTank()
    ? { name: I18n.t('CURRENT_WATER'), shown: protocol.cur_temperature }
    : { name: I18n.t('SET_TEMPERATURE'), shown: protocol.temperature }

interface WaterProps {
  protocol: MIDEA_WATER_HEATER_PROTOCOL
  /** Passed by itself: `protocol` stays the same object when the home is read again, so the picture wouldn't notice. */
  isOn: boolean
}
/** The picture of the water, with its temperature or the fault. */
const Water = observer(function Water({ protocol, isOn }: WaterProps) {
  const styles = waterStyles.use()
  const { isError } = protocol
  const { name, shown } = getShown(protocol)
  // A fault comes before the power state, so a faulty heater is amber even when it is off.
  // Otherwise the colour follows the shown number: with a tank, water at 45 ℃ gets the third
  // shade, whatever the target is.
  const color = isError ? amber : isOn ? getWaterColor(shown) : (styles.rest.color as string)
  // The level is a fixed picture for each kind of heater, not a measured amount of water.
  return (
    <WaterGlobe color={color} level={protocol.hasTank() ? 0.66 : 0.5} isMoving={isOn && !isError}>
      {isError ? (
        <>
          <QXText role="small" style={styles.name}>
            {I18n.t('MALFUNCTION_WARNING')}
          </QXText>
          <QXText role="display">{getWaterHeaterFault(protocol.error_code).type}</QXText>
        </>
      ) : (
        <>
          <QXText role="small" style={styles.name}>
            {name}
          </QXText>
          <Degrees value={shown} isOnPicture />
        </>
      )}
    </WaterGlobe>
  )
})

export default detailScreen(MIDEA_WATER_HEATER_PROTOCOL, function WaterHeater({ thing, navigation, protocol }) {
  const openSheet = useSheet()
  const { isError, temperature } = protocol
  const isHeating = protocol.isHeating()
  // The same pair that Water shows in the globe, so the reading and the picture agree.
  const { name, shown } = getShown(protocol)
  const sayFault = () => toast('COMMAND_FAULT', { name: thing.name })
  // The later spread wins: during a fault a tap shows the message instead of running the action
  // from powerEntry. Without a fault, spreading false adds nothing. The picture's `onPress` is
  // replaced in the same way below, so change both together.
  const power: DetailBarEntry = {
    ...powerEntry(thing, options),
    ...(isError && { resting: true, onPress: sayFault }),
  }
  // The sheet gets the thing and not the protocol, as it looks up the current state itself. It
  // calls `close` before it sends.
  const chooseTemperature = () =>
    openSheet(I18n.t('SET_TEMPERATURE'), (close) => <TemperatureSheet thing={thing} onDone={close} />)
  // The tile has a value only for a heater with a tank, because without one the target is already
  // in the middle. With a tank the note is never empty: it holds the remaining time while the
  // water heats and a time is known, and otherwise a space.
  return (
    <DetailPage
      {...powerPicture(thing, options)}
      {...(isError && { onPress: sayFault })}
      glow={isHeating ? getWaterColor(protocol.hasTank() ? protocol.cur_temperature : temperature) : null}
      hero={<Water protocol={protocol} isOn={protocol.isOn()} />}
      reading={isError ? I18n.t('MALFUNCTION_WARNING') : `${name} ${writeReading(shown, '℃')}`}
      word={!isError && getState(protocol)}
      note={protocol.hasTank() && ((isHeating && describeRest(protocol)) || ' ')}
      bar={[power, ...getTimerEntries(navigation, thing)]}
    >
      {isError && <FaultLine text={getWaterHeaterFault(protocol.error_code).describe} />}
      <ValueTiles
        tiles={[
          {
            name: I18n.t('SET_TEMPERATURE'),
            value: protocol.hasTank() ? writeReading(temperature, '℃') : undefined,
            icon: Thermometer,
            isResting: isError,
            onPress: isError ? sayFault : chooseTemperature,
          },
        ]}
      />
    </DetailPage>
  )
})

/**
 * `rest` isn't applied as a style. Water only reads its colour, to paint the globe while the
 * heater is off.
 */
const waterStyles = createStyles((colors) => ({
  rest: { color: colors.controlColor },
  name: { textAlign: 'center', color: colors.textColor },
}))
