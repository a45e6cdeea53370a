import { infraredSettings } from '../../src/core/config/infrared'
import { baseKeys } from '../../src/connectivity/infrared/InfraredConstants'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Account, Params } from '../world/types'
import type { World } from '../world/World'
import { owns } from './sharing'

// A service with the codes of infrared remotes, and our cloud's part of it.

/** State of the service for infrared remotes. */
interface Kit {
  /** What goes wrong when the app signs in to it, and when it learns a code. */
  signIn?: 'refused' | 'silent'
  learn?: 'fails' | 'silent'
  /** Codes that blasters have sent, the last one first. */
  sent: Params[]
  /** Key tables that our cloud keeps, by account and id. */
  kept: Map<string, Params>
  /** Ends a learning that is under way. */
  stopLearning?(): void
}
/** The state of the service for infrared remotes in a simulated world. */
export const getKit = ofWorld((): Kit => ({ sent: [], kept: new Map() }))
Object.assign(panelCommands, {
  infraredKit: (world: World, change: Partial<Kit>) => void Object.assign(getKit(world), change),
})

/** The brands of remotes. The first is listed twice, as in the real service. */
export const brands = [
  { bid: 101, name: 'Lumora' },
  { bid: 102, name: 'Northwave' },
  { bid: 101, name: 'Lumora (old)' },
  { bid: 103, name: 'Kestrel Audio' },
  { bid: 104, name: 'Aurinko' },
]
/** The name of a remote that can't be loaded. */
const missing = 'q'
/**
 * The remotes of a brand to try out. Of the first brand, the first and the last send the same codes; of all others, the
 * second can't be loaded.
 */
export const findCandidates = ({ tid, bid }: Params): Params[] => {
  const of = (name: string, code: string) => ({ rid: `${tid}-${bid}-${name}`, rc_command: `${tid}:${bid}:${code}` })
  return bid === 101 ? [of('a', 'one'), of('b', 'two'), of('c', 'one')] : [of('p', 'one'), of(missing, 'one')]
}

const airConditioner = 7
const lamp = 8
/**
 * The names of a remote's keys, by its type of appliance (`tid`). An air conditioner has one for each combination of mode, fan
 * speed, degrees and swing.
 */
function listKeys(tid: number): string[] {
  if (tid !== airConditioner)
    return [...(baseKeys[tid] ?? ['power']), ...(tid === lamp ? ['warmer', 'colder'] : ['sleep', 'source', 'zoom'])]
  const swings = ['u0_l0', 'u0_l1', 'u1_l0', 'u1_l1']
  const speeds = ['s0', 's1', 's2', 's3']
  const degrees = Array.from({ length: 15 }, (_, place) => 16 + place)
  return [
    'off',
    ...speeds.flatMap((speed) => swings.flatMap((swing) => [`a_${speed}__${swing}_p0`, `d_${speed}__${swing}_p0`])),
    ...['r', 'h', 'w'].flatMap((mode) =>
      speeds.flatMap((speed) =>
        degrees.flatMap((degree) => swings.map((swing) => `${mode}_${speed}_${degree}_${swing}_p0`)),
      ),
    ),
  ]
}
/** A remote with the codes of its keys. Some come as JSON text, as from the real service. */
export function findRemote(rid: string): Params | string | undefined {
  const [tid, , name] = rid.split('-')
  if (!name || name === missing) return undefined
  const rcCommand = Object.fromEntries(listKeys(Number(tid)).map((key) => [key, { srcCode: `01${rid}:${key}` }]))
  const remote = { rid, zip: 1, rcCommand }
  return name === 'b' ? JSON.stringify(remote) : remote
}

/** Whether the blaster with this address is online. */
export const isBlasterOnline = ({ things }: World, { macAddress }: Params): boolean =>
  things.some(
    ({ itemData }) =>
      itemData['online'] && itemData['params']?.macAddress === macAddress && !itemData['params'].parentid,
  )

const hasKitAccount = ({ request: { headers } }: Call): boolean =>
  headers['x-kit-password'] === infraredSettings.password && String(headers['x-kit-account']).startsWith('yk_')
/** Wraps a request's handler: refuses requests without an account of the service. */
const withKitAccount =
  (work: (call: Call) => Answer) =>
  (call: Call): Answer =>
    hasKitAccount(call) ? work(call) : { ...refuse(401, 'no such account'), code: 1 }

/** Serves the codes of infrared remotes. */
const infrared: CloudFile = (api) => {
  // Adds a remote control to an infrared blaster.
  api.on('POST', 'INFRARED_RC', ({ world, account, fields }) => {
    const { os, model, romVersion, appVersion, ...record } = fields
    const blaster = world.findThing(record['parentid'])
    const home = world.homes.find(({ id }) => id === blaster?.itemData['family'].familyid)
    if (!blaster || !home || !world.mayUse(account, blaster)) return refuse(405, 'no such blaster')
    if (!owns(world, account, blaster)) return refuse(406, 'no permission')
    const isThisRemote = ({ itemData }: (typeof world.things)[number]) =>
      itemData['params']?.thirdPartyDeviceId === record['thirdPartyDeviceId']
    const { thirdPartyName: name } = record
    const plan = { name, uiid: 88, params: record, isSupportGroup: false }
    const thing = world.things.find(isThisRemote) ?? world.addThing(home, plan)
    thing.itemData['family'].roomid ??= blaster.itemData['family'].roomid
    return ok({ thingList: [{ itemType: thing.itemType, itemData: thing.itemData }] })
  })
  // Returns the table of a remote control’s signals, whichever user of the blaster has stored it.
  api.on('GET', 'INFRARED_RC', ({ world, account, fields: { macAddress, rid } }) => {
    const things = world.things.filter(({ itemData }) => itemData['params']?.macAddress === macAddress)
    const mayRead = (who: Account) => things.some((thing) => world.mayUse(who, thing))
    if (!mayRead(account)) return refuse(405, 'no such blaster')
    const { kept } = getKit(world)
    const found = world.accounts.filter(mayRead).flatMap(({ apikey }) => kept.get(`${apikey} ${rid}`) ?? [])
    return ok(found[0] ?? null)
  })
  // Stores the table of a remote control’s signals.
  api.on('PUT', 'INFRARED_RC', ({ world, account, fields: { rid, zip, rcCommand } }) => {
    getKit(world).kept.set(`${account.apikey} ${rid}`, { rid, zip, rcCommand })
    return ok()
  })

  // The infrared partner’s own cloud: `/send` sends a signal through a blaster, `/state` returns whether it is online.
  api.onPath(
    'POST',
    '/send',
    withKitAccount(({ world, fields }) => {
      if (!isBlasterOnline(world, fields)) return refuse(400, 'offline')
      getKit(world).sent.unshift({ ...fields, isFromAfar: true })
      return ok()
    }),
  )
  api.onPath(
    'POST',
    '/state',
    withKitAccount(({ world, fields }) => ({
      error: 0,
      code: 0,
      message: isBlasterOnline(world, fields) ? 'online' : 'offline',
    })),
  )
}
export default infrared
