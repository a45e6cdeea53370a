import { load } from './load'
import type { GroupPlan, HomePlan, ThingPlan } from './world/types'
import { type Behaviour, World } from './world/World'

/** A file in `devices`: how its device types behave, and which of them the simulated homes have. */
export interface DeviceFile {
  /** Whether this file's devices come first in the demo home. */
  isFirst?: boolean
  behaviours?: Behaviour[]
  things?: ThingPlan[]
  groups?: GroupPlan[]
  /** For the home "Showroom": types that the demo home has no place for. */
  showroom?: { things: ThingPlan[]; groups?: GroupPlan[] }
  /** For the home "Workbench": devices that few homes have side by side. */
  workbench?: { things: ThingPlan[]; groups?: GroupPlan[] }
}
/**
 * A file in `homes`: creates accounts and describes their homes. It gets what the device files have for the demo home.
 */
export type HomeFile = (
  world: World,
  demoThings: ThingPlan[],
  demoGroups: GroupPlan[],
  deviceFiles: readonly DeviceFile[],
) => HomePlan[]

const minute = 60_000

/** Creates the simulated accounts, homes and devices that the files in `devices` and `homes` describe. */
export async function createWorld(): Promise<World> {
  const world = new World()
  const deviceFiles = await load<DeviceFile>('devices')
  for (const behaviour of deviceFiles.flatMap(({ behaviours = [] }) => behaviours)) world.learn(behaviour)
  const inOrder = [...deviceFiles].sort((a, b) => Number(b.isFirst ?? false) - Number(a.isFirst ?? false))
  const things = inOrder.flatMap((file) => file.things ?? [])
  const groups = deviceFiles.flatMap((file) => file.groups ?? [])
  for (const describe of await load<HomeFile>('homes'))
    for (const plan of describe(world, things, groups, deviceFiles)) world.addHome(plan)
  for (const account of world.accounts) {
    const [first] = world.getHomes(account).filter(({ name }) => name !== 'My home')
    if (first) account.currentFamilyId = first.id
  }
  world.clock.every(minute / 4, () => {
    if (world.clock.isHurrying) return
    for (const thing of world.things)
      if (thing.itemData['online']) world.behaviours.get(thing.itemData['extra']?.uiid)?.tick?.(thing, world)
  })
  return world
}
