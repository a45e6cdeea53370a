import { allThere } from '../../ui/later'
import type { Thing } from '../model/Thing'

// parts of a type that no list needs
export { allThere, type Later, later, laterView } from '../../ui/later'

/** For those who read scenes without watching: what these things can do and report is known afterwards. */
export async function loadSceneTypes(things: readonly Thing[]): Promise<void> {
  for (const thing of things) void thing.sceneTemplate
  await allThere()
}
