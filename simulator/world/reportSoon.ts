import type { Params, SimThing } from './types'
import type { World } from './World'

/** Reports the effects of a command a moment after its answer, as real devices do. */
export const reportSoon = (thing: SimThing, world: World, news: Params | ((now: Params) => Params)) =>
  void world.clock.after(500, () =>
    world.report(thing, typeof news === 'function' ? news(thing.itemData['params']) : news),
  )
