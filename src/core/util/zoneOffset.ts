const minute = 60_000

/** The minutes by which a time zone is ahead of UTC at this time. For an unknown zone those of the phone. */
export function getZoneOffset(timeZone: string, time: number): number {
  try {
    const parts = new Intl.DateTimeFormat('en-US', {
      timeZone,
      hourCycle: 'h23',
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
    }).formatToParts(time)
    const read = (type: string) => Number(parts.find((part) => part.type === type)?.value)
    // Android writes midnight as 24
    const local = Date.UTC(read('year'), read('month') - 1, read('day'), read('hour') % 24, read('minute'))
    return (local - Math.floor(time / minute) * minute) / minute
  } catch {
    return -new Date(time).getTimezoneOffset()
  }
}
