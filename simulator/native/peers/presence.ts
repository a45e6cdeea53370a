import { ofWorld } from '../../world/ofWorld'
import { mergeState } from '../../world/merge'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

export type LocalRoad = 'mdns' | 'ble' | 'matter'
/** The answer of a device that the panel has set to "garbage". */
export const garbage = '{"error": 0, "se'

/** `extra.isLocal`: the cloud never sees the device. */
const hasCloud = ({ itemData, closed }: SimThing): boolean => itemData['online'] && !closed.has('wifi')
/** A device that is offline has no power, unless only its way to the cloud is closed. */
export const hasPower = (thing: SimThing): boolean =>
  thing.itemData['online'] || thing.closed.has('wifi') || Boolean(thing.itemData['extra']?.isLocal)

/**
 * Types with an interface of their own at home. The others tell nobody there how they stand: what the app stores wrongly
 * of them stays wrong.
 */
export const onLan: readonly unknown[] = [
  1, 2, 3, 4, 5, 6, 7, 8, 9, 15, 28, 32, 34, 103, 104, 112, 113, 114, 126, 127, 130, 133, 135, 136, 138, 139, 140, 141,
  165, 168, 175, 176, 178, 181, 182, 190, 191, 211,
]

/** The local network has room for so many devices. */
const mostNear = 250

export const answersOn = (road: LocalRoad, thing: SimThing): boolean =>
  thing.itemType === 1 &&
  thing.index <= mostNear &&
  !thing.isSilent &&
  (road !== 'mdns' || onLan.includes(thing.itemData['extra']?.uiid)) &&
  !thing.closed.has(road) &&
  hasPower(thing)

/** Carries out a command that came over the local network, and reports it to the cloud if that can be reached. */
export function obey(world: World, thing: SimThing, params: Params): { error: number; params?: Params } {
  if (hasCloud(thing)) return world.command(thing, params)
  if (thing.fault === 'refuse') return { error: 403 }
  const { itemData } = thing
  const answer = world.behaviours.get(itemData['extra']?.uiid)?.update?.(params, thing, world) ?? params
  if (answer['error']) return { error: answer['error'] }
  thing.seq++
  itemData['params'] = mergeState(itemData['params'], answer)
  world.tell('local', { thing, params: answer })
  return { error: 0, params: answer }
}

/** Waits as long as the panel has set for the device's answers; for ever if it is to be silent. */
export const delayAnswer = ({ clock }: World, { fault, delay = 0 }: SimThing): Promise<void> =>
  fault === 'silent' ? new Promise(() => undefined) : clock.pause(delay)

const getPurposes = ofWorld(() => new Set<string>())
/** Calls back for each change that a device's neighbours could notice; once for each world and purpose. */
export function follow(
  world: World,
  purpose: string,
  notice: (thing: SimThing, params?: Params, byDevice?: boolean) => void,
) {
  const purposes = getPurposes(world)
  if (purposes.has(purpose)) return
  purposes.add(purpose)
  world.listen((event, payload) => {
    if (event === 'roads') notice(payload)
    if (event === 'change' || event === 'local') notice(payload.thing, payload.params, payload.userAgent === 'device')
  })
}
