/*
 * Turns a panel's state into readings and draws them, as a line on cards and rows or in full on
 * its page. Both views share `getReadings` but treat old state differently: the line disappears
 * once the state isn't current, while the page keeps showing what it has.
 */
import { observer } from 'mobx-react-lite'
import { compareVersions } from '../../../things/firmware/compareVersions'
import { type Reading, ReadingLine, Readings } from '../../../things/kits/readings/Readings'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { I18n } from '../../../core/texts/I18n'
import { blank, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { describeSilentSource } from './source'

/** The first firmware version with humidity. Older panels have no sensor for it. */
const firstWithHumidity = '1.3.0'

function getReadings(panel: Thing): Reading[] {
  const protocol = stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  if (!protocol || panel.groupThing) return []
  const { temperature, tempSuffix, humidity } = protocol
  // A silent source blanks the humidity as well as the temperature.
  const [temp, hum] = describeSilentSource(panel) ? ['--', '--'] : [protocol.temp, protocol.hum]
  // Firmware 1.2.0 gets no humidity at all, 1.3.0 does unless the panel reports `blank`.
  const hasHumidity = humidity !== blank && compareVersions(panel.fwVersion, firstWithHumidity) >= 0
  // A sensor that doesn't exist loses its entry, whereas a reading that is merely unknown stays as
  // "--".
  return [
    ...(temperature === blank
      ? []
      : [{ quantity: 'temperature', value: String(temp), unit: tempSuffix, name: I18n.t('Temperature') } as const]),
    ...(hasHumidity
      ? [{ quantity: 'humidity', value: String(hum), unit: '%', name: I18n.t('Humidity') } as const]
      : []),
  ]
}

/** The panel's readings, on card and row. */
export const PanelStatus = observer(function PanelStatus({ thing }: { thing: Thing }) {
  const readings = isStateCurrent(thing) ? getReadings(thing) : []
  // Without readings this gives `false`, which React draws as nothing.
  return readings.length > 0 && <ReadingLine readings={readings} />
})
/** The panel's readings, on its page. */
export const PanelReadings = observer(function PanelReadings({ thing }: { thing: Thing }) {
  const readings = getReadings(thing)
  return readings.length > 0 && <Readings readings={readings} />
})
