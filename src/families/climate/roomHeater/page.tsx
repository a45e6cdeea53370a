/*
 * Builds the heater's detail page from the shared page for switches and puts the room's
 * temperature at its top. While the heater is on, its running time stands beside the temperature.
 * A press toggles the heater and passes along its own table of error messages.
 */
import { observer } from 'mobx-react-lite'
import { mideaError } from '../../../core/errors/mideaError'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { toggleThing } from '../../../things/command/toggleThing'
import type { DetailProps } from '../../../things/detail/detailContext'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { stateOf } from '../../../things/protocol/stateOf'
import { Surroundings } from '../../../things/kits/appliance/Surroundings'
import { MIDEA_MIDEA_HEATER_PROTOCOL } from './protocol'

/** The room's temperature, and how long the heater has been running. */
const Room = observer(function Room({ thing }: DetailProps) {
  const protocol = stateOf(thing, MIDEA_MIDEA_HEATER_PROTOCOL)
  if (!protocol) return null
  // Both are undefined until reported and are then written as two dashes; a reported 0 is a real
  // value and is shown.
  const { cur_temperature: temperature, running_time: minutes } = protocol
  const room = { name: I18n.t('CURRENT_TEMPERATURE'), value: String(temperature ?? '--'), unit: '℃' }
  // The minutes are rounded before they become seconds: 12.4 gives 12, so writeLength gets 720.
  const run = {
    name: I18n.t('HEATER_RUNNING'),
    value: minutes === undefined ? '--' : writeLength(60 * Math.round(minutes)),
  }
  // a heater that is off may still report how long it ran last
  return <Surroundings measures={protocol.isOn() ? [room, run] : [room]} />
})

export default channelDetail({
  Top: Room,
  onPress: (thing) => toggleThing(thing, undefined, { customErrorConfig: mideaError }),
})
