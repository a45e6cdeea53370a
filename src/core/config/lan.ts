/** The name by which the app's devices are searched on the local network. */
export const serviceWord = 'orvane'
/** How long one search lasts, and how often it is repeated. */
export const searchTime = 20_000
export const checkInterval = 80_000

/** How often a hub is asked whether it is online, while the cloud can't be reached. */
export const hubCheckInterval = 15_000

/** Timeout of requests to the user's own devices on the local network. */
export const deviceTimeout = 15_000
/** How long the cloud is preferred for a device that has left a command without an answer. */
export const distrustTime = 60_000
/** Timeout of POST requests to other makers' devices on the local network. */
export const peerTimeout = 60_000

/** Storage key of the certificates that devices showed when the phone first connected to them. */
export const certificatesKey = 'lan_certificates'
/** Storage key of the devices that have once enciphered their messages: plain ones of theirs are no longer believed. */
export const keyHoldersKey = 'lan_key_holders'

/** Pause between two requests for the lights of a partner's bridge. */
export const bridgePause = 400
export const bridgeTimeout = 2000
/** After this many unanswered requests in a row the bridge counts as offline. */
export const bridgeFailures = 5
