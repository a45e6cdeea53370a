import { writeNumber } from '../../../core/texts/I18n'

const mega = 1_048_576

/** Writes bytes per second as "39.0kb/s" or "1.2Mb/s". */
export const writeRate = (bytes: number): string =>
  bytes > mega ? `${writeNumber((bytes / mega).toFixed(1))}Mb/s` : `${writeNumber((bytes / 1024).toFixed(1))}kb/s`
