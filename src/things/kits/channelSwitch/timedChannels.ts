import { I18n } from '../../../core/texts/I18n'
import { joinList } from '../../../core/util/joinList'
import { sayPart } from '../../cards/joinStates'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { isChanged, stay } from './MultiChannelTimerOperation'
import type { Channel } from './records'

/** A timer's actions, completed with "No change" for all other channels of the device. */
export function nameAllChannels(thing: Thing, named: readonly Channel[]): Channel[] {
  const own = DeviceHelper.getOutlets(thing)
  const others = named.map(({ outlet }) => outlet).filter((outlet) => Number.isInteger(outlet) && !own.includes(outlet))
  return [...own, ...others].map((outlet) => named.find((one) => one.outlet === outlet) ?? { outlet, switch: stay })
}

/** Writes what a timer does with each channel: "Lamp on, Fan off", or "On" for a device with one channel. */
export function describeTimedChannels(thing: Thing, channels: readonly Channel[]): string {
  const getWord = (channel: Channel) => I18n.t(channel.switch === 'on' ? 'ON' : 'OFF')
  const changed = channels.filter(isChanged)
  if (DeviceHelper.getDeviceChannelNumber(thing) === 1) return joinList(changed.map(getWord))
  return joinList(
    changed.map((channel) => sayPart(DeviceHelper.getDeviceChannelName(thing, channel.outlet), getWord(channel))),
  )
}
