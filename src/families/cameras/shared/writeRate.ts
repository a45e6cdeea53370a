const mega = 1_048_576

/** Bytes in a second, as all live pictures tell them; a whole megabyte still reads in kilobytes. */
export const writeRate = (bytes: number): string =>
  bytes > mega ? `${(bytes / mega).toFixed(1)}Mb/s` : `${(bytes / 1024).toFixed(1)}kb/s`
