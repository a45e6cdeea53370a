import { ofWorld } from '../../world/ofWorld'
import { mergeState } from '../../world/merge'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

/** A way to reach a device without the cloud: the local network, Bluetooth or Matter. */
export type LocalTransport = 'mdns' | 'ble' | 'matter'
/** What a device answers that the panel has set to "garbage". */
export const garbage = '{"error": 0, "se'

/** Whether the device is connected with the cloud. */
const hasCloud = ({ itemData, closed }: SimThing): boolean => itemData['online'] && !closed.has('wifi')
/**
 * Whether the device has power: it is online, only its way to the cloud is closed, or it never uses the cloud
 * (`extra.isLocal`).
 */
export const hasPower = (thing: SimThing): boolean =>
  thing.itemData['online'] || thing.closed.has('wifi') || Boolean(thing.itemData['extra']?.isLocal)

/** Device types that answer on the local network. The others report nothing there. */
export const lanTypes: readonly unknown[] = [
  1, 2, 3, 4, 5, 6, 7, 8, 9, 15, 28, 32, 34, 103, 104, 112, 113, 114, 126, 127, 130, 133, 135, 136, 138, 139, 140, 141,
  165, 168, 175, 176, 178, 181, 182, 190, 191, 211,
]

/** The local network has room for so many devices. */
const maxNearDevices = 250

/** Whether the device can be reached in this way. */
export const answersOn = (transport: LocalTransport, thing: SimThing): boolean =>
  thing.itemType === 1 &&
  thing.index <= maxNearDevices &&
  !thing.isSilent &&
  (transport !== 'mdns' || lanTypes.includes(thing.itemData['extra']?.uiid)) &&
  !thing.closed.has(transport) &&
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

/** The purposes for which `follow` was called. */
const getPurposes = ofWorld(() => new Set<string>())
/** Calls `notice` when a device changes, or the ways to reach it. Only the first call for a purpose counts. */
export function follow(
  world: World,
  purpose: string,
  notice: (thing: SimThing, params?: Params, byDevice?: boolean) => void,
) {
  const purposes = getPurposes(world)
  if (purposes.has(purpose)) return
  purposes.add(purpose)
  world.listen((event, payload) => {
    if (event === 'transports') notice(payload)
    if (event === 'change' || event === 'local') notice(payload.thing, payload.params, payload.userAgent === 'device')
  })
}
