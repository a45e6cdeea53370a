/** Between two looks at a running update. */
export const otaTick = 2000
/** How long an ended update stays to be seen. */
export const otaOutcomeShown = 6000
/** Devices in one question about newer firmware. */
export const otaBatch = 30
