import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { ReadingLine } from '../../../things/kits/readings/Readings'
import type { Thing } from '../../../things/model/Thing'
import { StatusAndRoomTemperature } from '../measuringCard'
import { describeTemperature, getCurrentStatus, getThermostat } from './kinds'
import { getOperationDes } from './timerOperation'

const RoomTemperature = observer(({ thing }: { thing: Thing }) => {
  const protocol = getThermostat(thing)
  if (!protocol) return null
  const reading = describeTemperature(protocol, protocol.temperature)
  return <ReadingLine readings={[{ quantity: 'temperature', ...reading }]} />
})
const StatusAndTemperature = observer(function StatusAndTemperature({ thing }: { thing: Thing }) {
  const protocol = getThermostat(thing)
  const status = getCurrentStatus(thing)
  if (!protocol) return null
  const room = describeTemperature(protocol, protocol.temperature)
  return <StatusAndRoomTemperature status={status ? I18n.t(status) : '--'} {...room} />
})

/** What lists show of the thermostat with Wi-Fi: its status and the room's temperature. */
export const Thermostat127ListItemHelpers = {
  getCurrentStatus,
  customCardBottom: (thing: Thing) => <StatusAndTemperature thing={thing} />,
}
/** What lists show of thermostats behind a hub: state, room temperature, and a timer's action in words. */
export const Thermostat1769ListItemHelpers = {
  getCurrentStatus,
  customCardBottom: (thing: Thing) => <RoomTemperature thing={thing} />,
  getOperationDes,
}
/** No page uses it. */
export const Thermostat7007ListItemHelpers = Thermostat1769ListItemHelpers
