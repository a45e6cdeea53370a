import { observer } from 'mobx-react-lite'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { I18n } from '../../../core/texts/I18n'
import { ERROR_SENSORTYPE, ERROR_TEMP_HUM_VALUE, type Quantity } from '../../../things/kits/readings/format'
import { reliesOn } from '../../../things/model/reliesOn'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { QXText } from '../../../ui/text/QXText'
import { NEW_TEMP_HUMIDITY_PROTOCOL } from '../probeSwitch/protocol'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from '../thermoSwitch/protocol'

/** Whether the probe doesn't give this reading, or isn't connected. */
export function lacksReading({ protocol }: Thing, quantity: Quantity): boolean {
  const reading = quantity === 'temperature' ? protocol.currentTemperature : protocol.currentHumidity
  return reading === ERROR_TEMP_HUM_VALUE || protocol.sensorType === ERROR_SENSORTYPE
}
/** Whether automatic control is on, but the probe doesn't deliver the reading that it needs. */
export function lacksNeededReading(thing: Thing): boolean {
  const { followedReadings = [] } = stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL, NEW_TEMP_HUMIDITY_PROTOCOL) ?? {}
  if (thing.groupThing) return false
  const probes = followedReadings.map((name) => ({ name, isStateCurrent: !lacksReading(thing, name) }))
  return reliesOn(probes).missing.length > 0
}

/** Warns on cards and rows that the reading for automatic control is missing. */
export const ProbeAlert = observer(function ProbeAlert({ thing }: { thing: Thing }) {
  const { tipsTextColor } = getThemeColor(useQXColorScheme())
  if (!lacksNeededReading(thing)) return null
  return (
    <QXText role="small" numberOfLines={2} style={{ color: tipsTextColor }}>
      {I18n.t('AUTO_CTL_NO_PROBE')}
    </QXText>
  )
})
