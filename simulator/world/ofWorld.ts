import type { World } from './World'

/** Returns a function that keeps a value for each simulated world, and creates it when it is first read: `const getBook = ofWorld((world) => new Book(world))`. */
export function ofWorld<T>(make: (world: World) => T): (world: World) => T {
  const made = new WeakMap<World, T>()
  return (world) => {
    if (!made.has(world)) made.set(world, make(world))
    return made.get(world)!
  }
}
