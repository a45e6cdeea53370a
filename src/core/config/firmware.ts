/** Pause between two checks of a running update. */
export const otaTick = 2000
/** How long the app still shows the outcome of an update. */
export const otaOutcomeTime = 6000
/** How many devices one request for newer firmware may name. */
export const otaBatch = 30
