/*
 * Checks how a time record is read as text for the wheels, and how a picked time or a choice of
 * days is written back into it. Fake timers hold the clock at 09:00, which decides whether a
 * picked time is still to come today. The setters change the record in place, so the steps within
 * a test build on one another.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { emptyTimeInfo, setInfoDays, setInfoTime, type TimeInfo, timeText } from './timeInfo'

const at = (time: string) => dayjs(`2024-05-06T${time}`).valueOf()
const createPlannedAt = (time: string): TimeInfo => ({ ...emptyTimeInfo(), oneShotTimestamp: at(time) })

describe('the record that a time picker edits', () => {
  beforeEach(() => void vi.useFakeTimers({ now: at('09:00:00') }))
  afterEach(() => void vi.useRealTimers())

  it('is shown as a time with the hours, minutes and seconds that can be picked', () => {
    expect(timeText(createPlannedAt('18:37:12'))).toBe('18:37')
    // Hour 18 is beyond a wheel of 6 hours, whose last row is 5, so it is held at 05.
    expect(timeText(createPlannedAt('18:37:12'), { timerType: 'hms', hourSum: 6 })).toBe('05:37:12')
    // 37 % 15 is 7, so the minutes go down to 30.
    expect(timeText(createPlannedAt('18:37:12'), { minuteStep: 15 })).toBe('18:30')
    expect(timeText(createPlannedAt('18:37:12'), { timerType: 'ms' })).toBe('37:12')
  })

  it('takes a picked time for today, or for tomorrow when it has passed', () => {
    const info = createPlannedAt('09:00:00')
    setInfoTime(info, '10:30')
    expect(info.oneShotTimestamp).toBe(at('10:30:00'))
    setInfoTime(info, '07:30')
    expect(info.oneShotTimestamp).toBe(dayjs(at('07:30:00')).add(1, 'day').valueOf())
    expect(info.dayOfWeek).toMatchObject({ hour: 7, minute: 30, second: 0 })
  })

  it('keeps the day for which something is planned, as long as its new time is still to come', () => {
    const friday = dayjs(at('18:00:00')).add(4, 'day')
    const info = { ...emptyTimeInfo(), oneShotTimestamp: friday.valueOf() }
    setInfoTime(info, '18:01', undefined, friday.valueOf())
    expect(info.oneShotTimestamp).toBe(friday.minute(1).valueOf())
    // Choosing a day makes the record weekly and leaves its moment alone. Taking the day away
    // plans 18:01 anew, on the Friday that is passed in.
    setInfoDays(info, [2])
    setInfoDays(info, [], friday.valueOf())
    expect(info.oneShotTimestamp).toBe(friday.minute(1).valueOf())
    // 07:00 on the given day is already past at 09:00, so the next one is tomorrow's.
    setInfoTime(info, '07:00', undefined, at('10:00:00'))
    expect(info.oneShotTimestamp).toBe(dayjs(at('07:00:00')).add(1, 'day').valueOf())
  })

  it('keeps the moment of a record if the user hasn’t changed its time', () => {
    const info = createPlannedAt('07:30:00')
    // The text equals what the wheels show already, so the moment stays although 07:30 has passed.
    // The hour and minute are still copied to `dayOfWeek`.
    setInfoTime(info, '07:30')
    expect(info.oneShotTimestamp).toBe(at('07:30:00'))
    expect(info.dayOfWeek).toMatchObject({ hour: 7, minute: 30 })
  })

  it('repeats on the chosen days and is planned once without any', () => {
    const info = createPlannedAt('10:30:00')
    setInfoDays(info, [2, 3])
    expect(info).toMatchObject({ type: 'dayOfWeek', dayOfWeek: { days: [2, 3], hour: 10, minute: 30 } })
    // While the record is weekly its time is read from `dayOfWeek`, so the 08:00 written there is
    // what gets planned once the days are gone.
    setInfoTime(info, '08:00')
    setInfoDays(info, [])
    expect(info).toMatchObject({ type: 'oneShot', oneShotTimestamp: dayjs(at('08:00:00')).add(1, 'day').valueOf() })
  })
})
