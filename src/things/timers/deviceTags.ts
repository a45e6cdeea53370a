import type { Result } from '../../core/result'
import { putTags } from '../changes/changeTag'
import type { Thing } from '../model/Thing'

/** Merges one tag into those that the cloud keeps for the device; the others stay. */
const mergeTag = (thing: Thing, key: string, value: unknown): Promise<Result> => putTags(thing, { [key]: value })

/** Stores the disabled timers of a device, which the device itself doesn't keep. */
export const uploadDiasbleTimersToServer = mergeTag
/** Stores whether a device is controlled over the local network. No page uses it. */
export const uploadMdnsSwitchToServer = mergeTag
