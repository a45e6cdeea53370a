import { BLEManager } from '../connectivity/bluetooth/BLEManager'
import { bleTransport } from '../connectivity/bluetooth/bleTransport'
import { matterTransport } from '../connectivity/matter/matterTransport'
import { startMatter, stopMatter } from '../connectivity/matter/matterSession'
import { addTransport } from '../connectivity/operator/transport'
import { attempt } from '../core/launch/attempt'
import { currentUserStore } from '../core/session/CurrentUserStore'

/** Adds Bluetooth and Matter to the ways in which the app reaches devices. */
export function connectNearTransports(): void {
  for (const transport of [bleTransport, matterTransport]) addTransport(transport)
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
export function leaveNearTransports(): Promise<unknown> {
  followed = ''
  return Promise.all([stopMatter(), BLEManager.getInstance().end()])
}
