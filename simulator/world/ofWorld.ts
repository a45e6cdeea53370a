import type { World } from './World'

/** A value for each simulated world, created when it is first read: `const getBook = ofWorld((world) => new Book(world))`. */
export function ofWorld<T>(make: (world: World) => T): (world: World) => T {
  const made = new WeakMap<World, T>()
  return (world) => {
    if (!made.has(world)) made.set(world, make(world))
    return made.get(world)!
  }
}
