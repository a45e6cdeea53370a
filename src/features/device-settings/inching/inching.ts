import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { toNumber } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import { type Pulse, readEntries } from '../../../things/kits/channelSwitch/records'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { type ChannelEntry, sendList, toEntries, toRecords } from '../../../things/settings/channelEntries'
import { MdnsCapabilityFilter } from '../../../things/templates/FirmWareFunctionConfig'
import type { Params } from '../../../things/templates/template'

/**
 * The inching setting of a device with one channel: the device switches back by itself after a short time. Other fields of
 * the record are sent back unchanged.
 */
export interface Inching {
  /** "on" while inching is on. */
  pulse: string
  /** Milliseconds. */
  pulseWidth: number
  /** The state that the device has only for this time. */
  action?: string
}

const createPulse = (outlet: number): Pulse => ({ outlet, pulse: 'off', width: 1000 })

export function readInching({ protocol, params }: Thing): Inching {
  const {
    pulse = 'off',
    pulseWidth,
    ...rest
  } = protocol.getInchingData?.() ?? {
    pulse: protocol.pulse ?? params['pulse'],
    pulseWidth: protocol.pulseWidth ?? params['pulseWidth'],
  }
  return { ...rest, pulse, pulseWidth: toNumber(pulseWidth, 500) }
}
export const readPulses = ({ protocol }: Thing): Pulse[] =>
  readEntries(protocol.getInchingData?.()['pulses'] ?? protocol.pulses)

/** The command for an inching setting. Some types have their own fields for it. */
const toInchingParams = ({ protocol }: Thing, inching: object): Params =>
  protocol.getInchingParams?.(inching) ?? inching

/** The local path for the settings of several channels. Older modules accept those only from the cloud. */
const getPulsesPath = ({ protocol, extra, fwVersion }: Thing): string | undefined => {
  const isAble = MdnsCapabilityFilter.filterInching({ model: extra.model ?? '', modelVersion: fwVersion })
  return protocol.getInchingApi?.() ?? (isAble ? mdnsPath.LAN_CONTROL_PULSES : undefined)
}

/** Reads and changes the inching setting of a device with one channel. */
export function inchingOf(thing: Thing) {
  const toParams = (next: Inching) => toInchingParams(toCurrent(thing), next)
  const keys = Object.keys(toParams(readInching(thing)))
  const send = sendList(({ protocol }) => protocol.getInchingApi?.())
  return paramsOf(thing, keys, readInching, toParams, { send, isWhole: true })
}
/** Reads and changes the inching setting of each channel. */
export function pulsesOf(thing: Thing) {
  const toParams = (pulses: Pulse[]) => toInchingParams(toCurrent(thing), { pulses })
  return paramsOf<readonly ChannelEntry<Pulse>[]>(
    thing,
    Object.keys(toParams(readPulses(thing))),
    (now) => toEntries(now, readPulses(now), createPulse),
    (entries) => toParams(toRecords(entries)),
    { send: sendList(getPulsesPath), isWhole: true },
  )
}
