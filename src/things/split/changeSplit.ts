import type { Changed } from '../changes/changeRecord'
import { changeTag } from '../changes/changeTag'
import { ask } from '../model/askCloud'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import type { Params } from '../templates/template'
import { prepareSplitChannels } from './SplitChannelStore'

/** The room of each channel. Empty while the device has one card for all channels. */
type ChannelSplit = Record<string, Params>

/** Changes the rooms of a device's channels. They are one record, which other phones may change, too. */
export async function changeSplit(
  thing: Thing,
  change: (fresh: ChannelSplit) => ChannelSplit | undefined,
): Promise<Changed<ChannelSplit, unknown>> {
  const changed = await changeTag(thing, 'channelSplit', change)
  if (changed.error === 0) {
    const current = toCurrent(thing)
    current.tags.setChannelSplit(changed.record!)
    prepareSplitChannels(current)
  }
  return changed
}

type OnChange = (isSplit: boolean) => void

/** Shows each channel on a card of its own, which begins in the device's room; or all on one card, with `isSplit` false. */
async function separate(thing: Thing, isSplit: boolean, onChange?: OnChange): Promise<boolean> {
  const roomId = thing.family.roomid ?? ''
  const channels = DeviceHelper.getOutlets(thing)
  const next = isSplit ? Object.fromEntries(channels.map((channel) => [channel, { roomId }])) : {}
  const changed = await ask(() =>
    changeSplit(thing, (fresh) => (Object.keys(fresh).length > 0 === isSplit ? undefined : next)),
  )
  if (changed) onChange?.(isSplit)
  return Boolean(changed)
}

/** Shows a device's channels as things of their own, or all of them on one card again; true when the cloud has it. */
export const setMutiChannelSeparate = (thing: Thing, onChange?: OnChange): Promise<boolean> =>
  separate(thing, !thing.isSplitChannelDevice, onChange)
/** Shows all channels of a device on one card again. */
export const clearMutiChannelSeparate = (thing: Thing, onChange?: OnChange): Promise<boolean> =>
  separate(thing, false, onChange)
