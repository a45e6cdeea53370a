import type { Result } from '../../../core/result'
import { changeTag } from '../../../things/changes/changeTag'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { toCurrent } from '../../../things/model/useCurrentThing'

type Names = (string | null)[]

/**
 * What is stored as the name of a channel that the user hasn't named. Null for most types: the app then shows a name in
 * its own language.
 */
const getDefaultName = ({ template }: Thing, id: number): string | null =>
  template.listItemTemplate.getDefaultChannelName?.(id) ?? null

/** Renames these channels; an empty name restores the default one. All others keep their name in the cloud. */
export async function renameChannels(thing: Thing, wanted: Record<number, string>): Promise<Result> {
  const change = (fresh: object): Names => {
    const stored: Names = Object.assign([], fresh)
    const known = thing.tags.channelName
    const names = known.map(({ id }) => (id in wanted ? wanted[id] : stored[id]) || getDefaultName(thing, id))
    return [...names, ...stored.slice(known.length)] // a device that shows one key now may show three again
  }
  const changed = await changeTag(thing, 'qx_channel_name', (fresh) => change(fresh) as never)
  if (changed.error !== 0) return changed
  const current = toCurrent(thing)
  current.tags.setChannelNames(changed.record as unknown as string[])
  thingEvents.thingUpdated.emit(current)
  return changed
}
