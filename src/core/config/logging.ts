/** Log entries are written to the file as soon as this many wait, and at the latest after the interval. */
export const batchSize = 100
export const flushInterval = 30_000
/** While the file can't be written, the oldest entries beyond this number are dropped. */
export const maxWaiting = 5000

/** The size of the log file is looked at after more than this many entries. */
export const entriesBetweenChecks = 2000
export const maxFileSize = 6_291_456
/** How many log files are kept. */
export const keptFiles = 2
export const logFilePrefix = 'tessaly_log_'
export const archiveName = 'sendLog.zip'

/** How many tokens and passwords are remembered, to hide them in the log. */
export const maxSecrets = 200
