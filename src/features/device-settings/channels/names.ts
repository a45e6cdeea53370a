import type { Result } from '../../../core/result'
import { changeTag } from '../../../things/changes/changeTag'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { toCurrent } from '../../../things/model/useCurrentThing'

type Names = (string | null)[]

/** What a channel is called that nobody has named: nothing is stored, so that it follows the language, unless its type has a word for it. */
const getUsualName = ({ template }: Thing, id: number): string | null =>
  template.listItemTemplate.getDefaultChannelName?.(id) ?? null

/** Names these channels; an empty name gives a channel its usual one back. The others keep what they are called in the cloud. */
export async function renameChannels(thing: Thing, wanted: Record<number, string>): Promise<Result> {
  const change = (fresh: object): Names => {
    const stored: Names = Object.assign([], fresh)
    const known = thing.tags.channelName
    const names = known.map(({ id }) => (id in wanted ? wanted[id] : stored[id]) || getUsualName(thing, id))
    return [...names, ...stored.slice(known.length)] // a device that shows one key now may show three again
  }
  const changed = await changeTag(thing, 'qx_channel_name', (fresh) => change(fresh) as never)
  if (changed.error !== 0) return changed
  const current = toCurrent(thing)
  current.tags.setChannelNames(changed.record as unknown as string[])
  thingEvents.thingUpdated.emit(current)
  return changed
}
