/*
 * Writes the status line of a fan with a lamp, first the fan and then the lamp, each with its own
 * word for on or off.
 */
import { observer } from 'mobx-react-lite'
import { I18n } from '../../../../core/texts/I18n'
import { joinStates, sayPart } from '../../../../things/cards/joinStates'
import { DeviceOfflineLabel, StatusLine, type ThingProps } from '../../../../things/cards/parts'
import { writePower } from '../../../../things/kits/appliance/writePower'
import { isStateCurrent } from '../../../../things/model/stateAge'
import { stateOf } from '../../../../things/protocol/stateOf'
import { FAN_LIGHT_PROTOCOL } from './protocol'

export const FanLightStateComponent = observer(function FanLightStateComponent({ thing }: ThingProps) {
  const protocol = stateOf(thing, FAN_LIGHT_PROTOCOL)
  // A state that is no longer current gets the offline label, so that old values don't look like
  // present ones.
  if (!protocol || !isStateCurrent(thing)) return <DeviceOfflineLabel thing={thing} />
  const parts = [
    ['FAN', protocol.fanOn()],
    ['fan_light', protocol.lightOn()],
  ] as const
  const states = parts.map(([name, isOn]) => sayPart(I18n.t(name), writePower(protocol, isOn)))
  return <StatusLine text={joinStates(states)} />
})
