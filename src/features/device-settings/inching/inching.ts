import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { Pulse } from '../../../things/kits/channelSwitch/records'
import type { Thing } from '../../../things/model/Thing'
import { MdnsCapabilityFilter } from '../../../things/templates/FirmWareFunctionConfig'
import type { Params } from '../../../things/templates/template'

/** Of a device with one channel; whatever else it keeps with it goes back as it came. */
export interface Inching {
  pulse: string
  /** Milliseconds. */
  pulseWidth: number
  /** Where it goes for that time. */
  action?: string
}

export const createPulse = (outlet: number): Pulse => ({ outlet, pulse: 'off', width: 1000 })

export function readInching({ protocol, params }: Thing): Inching {
  const {
    pulse = 'off',
    pulseWidth = 500,
    ...rest
  } = protocol.getInchingData?.() ?? {
    pulse: protocol.pulse ?? params['pulse'],
    pulseWidth: protocol.pulseWidth ?? params['pulseWidth'],
  }
  return { ...rest, pulse, pulseWidth }
}
export const readPulses = ({ protocol }: Thing): Pulse[] => protocol.getInchingData?.().pulses ?? protocol.pulses ?? []

/** Some types have keys of their own for it. */
export const toInchingParams = ({ protocol }: Thing, inching: object): Params =>
  protocol.getInchingParams?.(inching) ?? inching

/** Older modules take such lists from the cloud alone. */
export const getPulsesPath = ({ protocol, extra, fwVersion }: Thing): string | undefined => {
  const isAble = MdnsCapabilityFilter.filterInching({ model: extra.model ?? '', modelVersion: fwVersion })
  return protocol.getInchingApi?.() ?? (isAble ? mdnsPath.LAN_CONTROL_PULSES : undefined)
}
