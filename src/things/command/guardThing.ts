import { guard } from '../../connectivity/operator/transport'
import { isRecord } from '../../core/util/outside'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

/** The members of a group, or the device itself. */
function findDevices(thing: Thing): readonly Thing[] {
  const { deviceList } = thing as GroupEntity
  return thing.groupThing && deviceList?.length ? deviceList : [thing]
}

/**
 * Checks a command that a scene or a timer will send to a device, or to all members of a group. Returns the same object if it
 * is allowed, a changed one if only part of it is, or undefined if it is forbidden. Commands that the app sends itself are
 * checked when they are sent.
 */
export const guardThing = (thing: Thing, params: Params): Params | undefined =>
  findDevices(thing).reduce<Params | undefined>((next, member) => next && guard(member, next), params)

/** Checks all commands inside a request to the cloud, such as those of timers; undefined if one is forbidden. */
export function guardRequest<T>(thing: Thing, request: T): T | undefined {
  let isRefused = false
  const checkPart = (part: unknown): unknown => {
    if (Array.isArray(part)) return part.map(checkPart)
    if (!isRecord(part)) return part
    const allowed = guardThing(thing, part)
    isRefused ||= !allowed
    return Object.fromEntries(Object.entries(allowed ?? {}).map(([key, value]) => [key, checkPart(value)]))
  }
  const allowed = checkPart(request) as T
  return isRefused ? undefined : allowed
}
