import { allThere } from '../../ui/later'
import type { Thing } from '../model/Thing'

// parts of a type that no list needs
export { allThere, type Later, later, laterView } from '../../ui/later'

/** Loads what these things can do and report in scenes. For code that doesn't observe it. */
export async function loadSceneTypes(things: readonly Thing[]): Promise<void> {
  for (const thing of things) void thing.sceneTemplate
  await allThere()
}
