/*
 * Shows the indoor temperature that an air conditioner reports as one reading line for list
 * entries.
 */
import { observer } from 'mobx-react-lite'
import type { Scheme } from '../../../core/look/ColorSchemeUtil'
import { ReadingLine } from '../../../things/kits/readings/Readings'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { AIR_CONDITIONER_PROTOCOL } from './protocol'

const RoomTemperature = observer(function RoomTemperature({ thing }: { thing: Thing }) {
  // Both a missing state and a missing temperature end as "--", while `??` lets a reported 0
  // through as 0.
  const room = stateOf(thing, AIR_CONDITIONER_PROTOCOL)?.indoor_temperature
  return <ReadingLine readings={[{ quantity: 'temperature', value: String(room ?? '--'), unit: '℃' }]} />
})

/** An air conditioner's status in lists: the room's temperature. */
export const customAirStatus = (thing: Thing, _scheme?: Scheme) => <RoomTemperature thing={thing} />
