import { BLEManager } from '../connectivity/bluetooth/BLEManager'
import { bleRoad } from '../connectivity/bluetooth/bleRoad'
import { matterRoad } from '../connectivity/matter/matterRoad'
import { startMatter, stopMatter } from '../connectivity/matter/matterSession'
import { addRoad } from '../connectivity/operator/road'
import { attempt } from '../core/launch/attempt'
import { currentUserStore } from '../core/session/CurrentUserStore'

export function connectNearRoads(): void {
  for (const road of [bleRoad, matterRoad]) addRoad(road)
}

/** The account whose Matter devices the app follows. */
let followed = ''
export async function followMatter(): Promise<void> {
  const { at, apikey } = currentUserStore
  if (!at || followed === apikey) return
  followed = apikey
  const isBegun = await attempt('matter', () => startMatter().then(() => true))
  if (!isBegun) followed = ''
}

export function leaveNearRoads(): Promise<unknown> {
  followed = ''
  return Promise.all([stopMatter(), BLEManager.getInstance().end()])
}
