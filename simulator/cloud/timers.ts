import { isDeepStrictEqual } from 'node:util'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { runTimers } from '../devices/timers'
import { type CloudFile, refuse } from '../http/Api'
import type { Account, Params, SimThing } from '../world/types'
import { World } from '../world/World'
import { getRights } from './sharing'

// What a share allows, each a bit of its `permit`
const [add, modify, remove, toggle] = [8, 4, 2, 1]

/** Returns the account from which a command comes. */
const getSender = (source: unknown): Account | undefined => (source as { account?: Account } | undefined)?.account

/** Whether a share allows this change to a list of timers. Switching a timer takes it from one list and adds it to the other. */
function mayWrite({ authority, permit = 15 }: Params, ...lists: (Params[] | undefined)[]): boolean {
  if (authority) return authority.updateTimers
  const [old = [], next = []] = lists.map((list = []) => list.filter(Boolean)) // clients leave empty entries behind
  const find = (timers: Params[], { mId }: Params) => timers.find((timer) => timer['mId'] === mId)
  const isChanged = (timer: Params) => {
    const before = find(old, timer)
    return before && !isDeepStrictEqual(before, timer)
  }
  return (
    (next.every((timer) => find(old, timer)) || (permit & (add | toggle)) > 0) &&
    (old.every((timer) => find(next, timer)) || (permit & (remove | toggle)) > 0) &&
    (!next.some(isChanged) || (permit & modify) > 0)
  )
}

/**
 * Lists the disabled timers in a device's tags. The device's own copy of a timer counts, as the one in the tags may be older.
 */
function getDisabled({ itemData: { params, tags } }: SimThing): Params[] {
  const find = (mId: string) => params.timers?.find((timer: Params | null) => timer?.['mId'] === mId)
  const timers: (Params | null)[] = tags.disable_timers ?? []
  return timers.flatMap((timer) => (timer ? [{ ...(find(timer['mId']) ?? timer), enabled: 0 }] : []))
}

/** Runs the timers of devices, and keeps guests from changing timers that the owner hasn't allowed them. */
const timers: CloudFile = (api) => {
  const { world } = api
  runTimers(world)

  world.command = (thing, params, source) =>
    'timers' in params &&
    !mayWrite(getRights(thing, getSender(source)), thing.itemData['params'].timers, params['timers'])
      ? { error: 406 }
      : World.prototype.command.call(world, thing, params, source)

  // With "tags" in `closed`, a device obeys but the cloud refuses to store its tags.
  const merge = api['routes'].get(`POST ${V2ApiPaths.DEVICE_TAGS}`)!.handler
  api.on('POST', 'DEVICE_TAGS', (call) => {
    const thing = world.findThing(call.fields['deviceid'])
    if (thing?.closed.has('tags')) return refuse(500, 'the tags are closed')
    const { disable_timers: next } = call.fields['tags'] as Params
    const isAllowed = !thing || !next || mayWrite(getRights(thing, call.account), getDisabled(thing), next)
    return isAllowed ? merge(call) : refuse(406, 'the share has no such right')
  })
}

export default timers
