import { waitForParts } from '../../ui/later'
import type { Thing } from '../model/Thing'

// For parts of a device type that lists don't need, and that are loaded later.
export { waitForParts, type Later, later, laterView } from '../../ui/later'

/** Loads the scene actions and conditions of these things, for code that isn't an observer and can't wait for them. */
export async function loadSceneTypes(things: readonly Thing[]): Promise<void> {
  for (const thing of things) void thing.sceneTemplate
  await waitForParts()
}
