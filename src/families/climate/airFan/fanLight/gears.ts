import type { TextKey } from '../../../../core/texts/I18n'
import type { Channel } from '../../../../things/kits/channelSwitch/records'

/** The lamp's channel. The other three belong to one fan. */
export const lamp = 0
/** The channel for the fan's power. The two after it choose the gear. */
export const fan = 1
const fanChannels = [fan, 2, 3]

export type FanGear = 'low' | 'middle' | 'high'
export type FanState = FanGear | 'off'
/** The states of the fan's three channels, for each gear. */
const patterns: Record<FanState, readonly string[]> = {
  low: ['on', 'off', 'off'],
  middle: ['on', 'on', 'off'],
  high: ['on', 'off', 'on'],
  off: ['off', 'off', 'off'],
}
export const gearNames: Record<FanGear, TextKey> = { low: 'GEAR_LOW', middle: 'GEAR_MIDDLE', high: 'GEAR_HIGH' }
export const gears = Object.keys(gearNames) as FanGear[]

/** Reads whether a channel is "on" or "off"; undefined if it isn't in the list. */
export const findWord = (channels: readonly Channel[], outlet: number): string | undefined =>
  channels.find((channel) => channel.outlet === outlet)?.switch

/** Converts a gear, or "off", into the states of the fan's channels, as commands contain them. */
export const toFan = (state: FanState): Channel[] =>
  patterns[state].map((word, index) => ({ switch: word, outlet: fanChannels[index]! }))
/** Whether the fan's channels are set to a gear. */
export const hasGear = (channels: readonly Channel[], gear: FanGear): boolean =>
  fanChannels.every((outlet, index) => findWord(channels, outlet) === patterns[gear][index])

/** Reads what a timer or a scene does with the fan; undefined if the fan stays as it is. */
export function readFan(channels: readonly Channel[]): FanState | undefined {
  const power = findWord(channels, fan)
  return power === 'off' ? 'off' : gears.find((gear) => hasGear(channels, gear))
}
