import { BLEManager } from '../connectivity/bluetooth/BLEManager'
import { bleRoad } from '../connectivity/bluetooth/bleRoad'
import { matterRoad } from '../connectivity/matter/matterRoad'
import { startMatter, stopMatter } from '../connectivity/matter/matterSession'
import { addRoad } from '../connectivity/operator/road'
import { attempt } from '../core/launch/attempt'
import { currentUserStore } from '../core/session/CurrentUserStore'

/** Adds Bluetooth and Matter to the ways in which the app reaches devices. */
export function connectNearRoads(): void {
  for (const road of [bleRoad, matterRoad]) addRoad(road)
}

/** The account whose Matter devices the app follows. */
let followed = ''
/** Connects to the Matter devices of the signed-in user. Does nothing if that is done already. */
export async function followMatter(): Promise<void> {
  const { at, apikey } = currentUserStore
  if (!at || followed === apikey) return
  followed = apikey
  const isBegun = await attempt('matter', () => startMatter().then(() => true))
  if (!isBegun) followed = ''
}

/** Ends the Matter and Bluetooth connections at a sign-out. */
export function leaveNearRoads(): Promise<unknown> {
  followed = ''
  return Promise.all([stopMatter(), BLEManager.getInstance().end()])
}
