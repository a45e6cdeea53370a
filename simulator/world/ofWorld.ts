import type { World } from './World'

/** Each simulated world has one of it, made when it is first asked for. */
export function ofWorld<T>(make: (world: World) => T): (world: World) => T {
  const made = new WeakMap<World, T>()
  return (world) => {
    if (!made.has(world)) made.set(world, make(world))
    return made.get(world)!
  }
}
