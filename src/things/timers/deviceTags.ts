import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import type { Result } from '../../core/result'
import type { Thing } from '../model/Thing'

/** Merges one tag into those that the cloud keeps for the device; the others stay. */
const mergeTag = (thing: Thing, key: string, value: unknown): Promise<Result> =>
  ThingHttp.saveTags(thing, { tags: { [key]: value } })

export const uploadDiasbleTimersToServer = mergeTag
export const uploadMdnsSwitchToServer = mergeTag
