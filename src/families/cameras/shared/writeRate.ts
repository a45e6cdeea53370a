import { writeNumber } from '../../../core/texts/I18n'

const mega = 1_048_576

/** Bytes in a second, as all live pictures tell them; a whole megabyte still reads in kilobytes. */
export const writeRate = (bytes: number): string =>
  bytes > mega ? `${writeNumber((bytes / mega).toFixed(1))}Mb/s` : `${writeNumber((bytes / 1024).toFixed(1))}kb/s`
