import { demoAccount } from '../../simulator/homes/demo'
import type { World } from '../../simulator/world/World'

/** Types that no simulated home has. */
const missing = [6666, 6667, 6668]

/** Moves devices into the demo account's first home, with their hubs, until it has one of each type. */
export function addMissingTypes(world: World): void {
  const account = world.accounts.find(({ email }) => email === demoAccount.email)!
  const mine = new Set(world.homes.flatMap(({ id, owner }) => (owner === account.apikey ? id : [])))
  const home = account.currentFamilyId!
  const getHome = ({ itemData }: (typeof world.things)[number]) => itemData['family']?.familyid
  const getType = ({ itemData }: (typeof world.things)[number]) => itemData['extra']?.uiid
  const known = new Set(world.things.filter((thing) => getHome(thing) === home).map(getType))
  for (const thing of world.things) {
    if (!mine.has(getHome(thing)) || known.has(getType(thing))) continue
    known.add(getType(thing))
    const hub = world.findThing(thing.itemData['params']['parentid'])
    for (const one of [hub ?? [], thing].flat()) one.itemData['family'] = { familyid: home }
  }
  const own = world.homes.find(({ id }) => id === home)!
  for (const uiid of missing) world.addThing(own, { name: `Type ${uiid}`, uiid })
}
