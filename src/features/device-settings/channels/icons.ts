import type { Result } from '../../../core/result'
import { changeTag, putTags } from '../../../things/changes/changeTag'
import type { DeviceIconType } from '../../../things/model/DeviceTags'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { toCurrent } from '../../../things/model/useCurrentThing'

/** The picture of a device or of one of its channels. */
export const getIconType = ({ tags }: Thing, outlet?: number | string): DeviceIconType =>
  (outlet === undefined ? tags.deviceIconType : tags.channelSplitIcon[outlet]) ?? 'default'

/** Stores a picture in the cloud. All channels share one tag, which another phone may change at the same time. */
async function storeIconType(thing: Thing, iconType: DeviceIconType, outlet?: number | string) {
  if (outlet !== undefined)
    return changeTag<DeviceIconType>(thing, 'channelSplitIcon', (fresh) => ({ ...fresh, [outlet]: iconType }))
  return { ...(await putTags(thing, { deviceIconType: iconType })), record: iconType }
}

/** Saves the picture of a device or of one of its channels, and shows it. */
export async function saveIconType(thing: Thing, iconType: DeviceIconType, outlet?: number | string): Promise<Result> {
  const written = await storeIconType(thing, iconType, outlet)
  if (written.error !== 0) return written
  const current = toCurrent(thing)
  current.tags.merge({ [outlet === undefined ? 'deviceIconType' : 'channelSplitIcon']: written.record })
  thingEvents.thingUpdated.emit(current)
  return written
}
