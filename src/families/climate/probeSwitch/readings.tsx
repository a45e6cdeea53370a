/*
 * Turns the probe's state into readings for two places: the card on the detail page and the last
 * line of the device's own card. Both use getReadings, so they agree on quantities, order and
 * units.
 */
import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { formatReading, temperatureSign } from '../../../things/kits/readings/format'
import { type Reading, ReadingLine, Readings } from '../../../things/kits/readings/Readings'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { lacksNeededReading, ProbeAlert } from '../autoControl/ProbeAlert'
import { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'

/** The readings that the switch's probe gives. */
function getReadings(protocol: NEW_TEMP_HUMIDITY_PROTOCOL): Reading[] {
  const { isFahrenheit, currentTemperature, currentHumidity, quantities } = protocol
  // The order of `quantities` sets the order on screen, temperature before humidity. The value and
  // its sign take the same isFahrenheit, so they can't disagree.
  return quantities.map((quantity) =>
    quantity === 'temperature'
      ? {
          quantity,
          name: I18n.t('Temperature'),
          value: formatReading(currentTemperature, quantity, isFahrenheit),
          unit: temperatureSign(isFahrenheit),
        }
      : { quantity, name: I18n.t('Humidity'), value: formatReading(currentHumidity, quantity), unit: '%' },
  )
}

/**
 * getReadings runs inside the observer's render, which is why a new reported value redraws the
 * card.
 */
export const TempHumReadingCard = observer(({ protocol }: { protocol: NEW_TEMP_HUMIDITY_PROTOCOL }) => (
  <Readings readings={getReadings(protocol)} />
))

const CardBottom = observer(function CardBottom({ thing }: { thing: Thing }) {
  const protocol = stateOf(thing, NEW_TEMP_HUMIDITY_PROTOCOL)
  if (!protocol) return null
  // When a needed reading is missing, the alert takes the place of the readings.
  return lacksNeededReading(thing) ? <ProbeAlert thing={thing} /> : <ReadingLine readings={getReadings(protocol)} />
})
/** The last line of the switch's card: the readings, or a warning. */
export const customCardBottom = (thing: Thing) => <CardBottom thing={thing} />
