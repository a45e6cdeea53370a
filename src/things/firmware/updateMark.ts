import { now } from '../../core/util/now'
import { changeRecord } from '../changes/changeRecord'
import { putTags } from '../changes/changeTag'
import { readItem } from '../changes/readItem'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { compareVersions } from './compareVersions'
import { OTADurationConfig } from './OTADurationConfig'

/** An update under way. It lies in the device's tags, where every phone of the home and the next start find it. */
export interface UpdateMark {
  version: string
  startTime: number
}
const tag = 'firmware_update'

interface Known {
  mark: unknown
  params: Params
}

/** Nothing once the device runs the new version, has said that it failed, or has had its time. */
function readMark(thing: Thing, { mark, params }: Known): UpdateMark | undefined {
  const { version, startTime } = (mark ?? {}) as Partial<UpdateMark>
  if (typeof version !== 'string' || typeof startTime !== 'number') return undefined
  if (compareVersions(version, params['fwVersion']) <= 0) return undefined
  const { state, stateTime = 0 } = params['subOtaInfo'] ?? {}
  if (state === 0 && stateTime > startTime) return undefined
  const age = Math.abs(now() - startTime)
  return age < OTADurationConfig.getOTADurationByUIID(thing.uiid, thing) ? { version, startTime } : undefined
}

/** What the last load of the home has told. */
export const findMark = (thing: Thing): UpdateMark | undefined =>
  readMark(thing, { mark: thing.rawTags[tag], params: { ...thing.unwatchedParams, fwVersion: thing.fwVersion } })

async function read(thing: Thing): Promise<Known> {
  const { tags, params } = await readItem(thing, 'params', `tags.${tag}`)
  return { mark: tags[tag], params }
}
const keep = (thing: Thing, mark: unknown): void => thing.updateTags({ [tag]: mark })

/** What another phone may have begun since. */
export async function askForMark(thing: Thing): Promise<UpdateMark | undefined> {
  const known = await read(thing)
  keep(thing, known.mark)
  return readMark(thing, known)
}

/**
 * Begins an update for all phones. Answers the one that is under way, which may be somebody else's, and what the device
 * runs; nothing when the cloud can't be asked.
 */
export async function claimUpdate(
  thing: Thing,
  own: UpdateMark,
): Promise<(UpdateMark & { fwVersion?: string }) | undefined> {
  const isDone = ({ params }: Known) => compareVersions(own.version, params['fwVersion']) <= 0
  const { error, record } = await changeRecord<Known, unknown>({
    key: `${tag} of ${thing.deviceid}`,
    read: () => read(thing),
    change: (fresh) => (isDone(fresh) || readMark(thing, fresh) ? undefined : { ...fresh, mark: own }),
    write: ({ mark }) => putTags(thing, { [tag]: mark }),
  })
  if (error || !record) return undefined
  keep(thing, record.mark)
  return { ...own, ...readMark(thing, record), fwVersion: record.params['fwVersion'] }
}
/** The device hasn't taken it, so that it may be tried again. */
export async function dropUpdate(thing: Thing): Promise<void> {
  keep(thing, {})
  await putTags(thing, { [tag]: {} })
}
