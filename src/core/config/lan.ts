/** The name by which the app's devices are searched on the local network. */
export const serviceWord = 'orvane'
/** How long one search goes on, and how often the phone looks again. */
export const searchTime = 20_000
export const checkInterval = 80_000

/** How often a hub is asked whether it is there, while the cloud can't tell. */
export const silentHubs = 15_000

export const deviceTimeout = 15_000
/** How long the cloud is preferred for a device that has left a command without an answer. */
export const distrustTime = 60_000
export const peerTimeout = 60_000

/** Where the certificate that each peer showed at the first link is kept. */
export const certificatesKey = 'lan_certificates'
/** Which devices have once used their key on the local network. */
export const keyHoldersKey = 'lan_key_holders'

/** A partner's bridge is asked for its lights this often, and answers at once or not at all. */
export const bridgePause = 400
export const bridgeTimeout = 2000
/** So many unanswered questions in a row, and the bridge counts as gone. */
export const bridgeFailures = 5
