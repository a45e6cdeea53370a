/** Entries are written as soon as this many wait, and at the latest after the interval. */
export const batchSize = 100
export const flushInterval = 30_000
/** While nothing can be written, the oldest entries beyond this number are given up. */
export const mostWaiting = 5000

/** The size of the log file is looked at after more than this many entries. */
export const entriesBetweenChecks = 2000
export const largestFile = 6_291_456
export const keptFiles = 2
export const logFilePrefix = 'tessaly_log_'
export const archiveName = 'sendLog.zip'

export const mostSecrets = 200
