import { writeClock } from '../../core/util/words'
import { observable, toJS } from 'mobx'
import { isPlace } from '../../connectivity/region/location'
import { I18n } from '../../core/texts/I18n'
import { lookUp, toNumber, toNumbers, toRecord, toText } from '../../core/util/outside'
import type { Params } from '../templates/template'
import type { Position } from './SceneSunInfo'
import { readLiteral } from './sceneContract'
import { ServerSource } from './ServerSource'
import { createWeeksStr } from './sceneWords'
import { getPhoneZone, toPhoneTime } from './timerInfo'

export const SCENE_EFFECTIVE_DATE_TIME_TYPE = {
  SCENE_EFFECTIVE_DATE_TIME_TYPE_ALL_DAY: 'any',
  SCENE_EFFECTIVE_DATE_TIME_TYPE_SOME_TIMES: 'range',
  SCENE_EFFECTIVE_DATE_TIME_TYPE_DAY: 'day',
  SCENE_EFFECTIVE_DATE_TIME_TYPE_NIGHT: 'night',
} as const
type WindowType = (typeof SCENE_EFFECTIVE_DATE_TIME_TYPE)[keyof typeof SCENE_EFFECTIVE_DATE_TIME_TYPE]

/** The place whose sunrise and sunset begin and end the window, and the minutes before or after them. */
interface SunRange {
  location: Position | null
  /** `locale` is the place's name. */
  extraInfo: { locale: string }
  startOffsetMinutes: number
  endOffsetMinutes: number
}
const emptySunRange = (): SunRange => ({
  location: null,
  extraInfo: { locale: '' },
  startOffsetMinutes: 0,
  endOffsetMinutes: 0,
})
const allWeek = [1, 2, 3, 4, 5, 6, 7]

/** The fields of a new automation's active time. */
export const DEFAULT_SCENE_EFFECT_DATE_TIME = {
  type: 'any' as WindowType,
  startTime: { startHour: 8, startMin: 0 },
  stopTime: { endHour: 20, endMin: 0 },
  weeks: allWeek,
  sunRange: emptySunRange(),
  /** A getter, as the phone may travel while the app runs. */
  get zone(): number {
    return getPhoneZone()
  },
}
type Source = Partial<typeof DEFAULT_SCENE_EFFECT_DATE_TIME>

const codes = { SUCCESS: 1, WEEK_CAN_NOT_BE_NULL: 2, LOCATION_PERMISSION: 3 } as const

/** A window of time in which an automation may act: all day, between two times, by day or by night, on some days of the week. */
export class SceneEffectiveDateTime {
  static readonly VERIFY_CODE = codes
  @observable accessor type: WindowType = 'any'
  @observable accessor startTime = { startHour: 0, startMin: 0 }
  @observable accessor stopTime = { endHour: 0, endMin: 0 }
  @observable accessor weeks: number[] = [...allWeek]
  @observable accessor sunRange = emptySunRange()
  zone = getPhoneZone()
  private source?: ServerSource

  /** Copies all fields, as the editors change a window in place. */
  constructor(source: Source = {}) {
    const { type, startTime, stopTime, weeks, sunRange, zone } = source
    if (type) this.type = type
    if (startTime) this.startTime = toJS(startTime)
    if (stopTime) this.stopTime = toJS(stopTime)
    if (weeks) this.weeks = toJS(weeks)
    if (sunRange) this.sunRange = toJS(sunRange)
    if (zone !== undefined) this.zone = zone
    if (source instanceof SceneEffectiveDateTime) this.source = source.source
  }

  static createFromServer(range?: Params): SceneEffectiveDateTime | undefined {
    if (!range) return undefined
    const window = new SceneEffectiveDateTime({
      type: range['optTime'],
      ...readClockRange(range),
      sunRange: readSunRange(range['sunRange']),
    })
    window.source = new ServerSource(range, window.write())
    return window
  }
  /** The window for the cloud: the record as it came, if nothing was changed. */
  getServerData(): Params {
    const now = this.write()
    return this.source?.pick(now) ?? now
  }
  /** The window in the cloud's form, with times of the phone's zone. */
  private write(): Params {
    const { type, startTime, stopTime, weeks, zone } = this
    const { location, extraInfo, ...offsets } = toJS(this.sunRange)
    return {
      optTime: type,
      ...startTime,
      ...stopTime,
      week: [...weeks],
      zone,
      sunRange: {
        ...(location && { location: `${location.longitude},${location.latitude}` }),
        extraInfo: JSON.stringify(extraInfo),
        ...offsets,
      },
    }
  }

  verify(): (typeof codes)[keyof typeof codes] {
    if (!this.weeks.length) return codes.WEEK_CAN_NOT_BE_NULL
    const needsPlace = this.type === 'day' || this.type === 'night'
    return needsPlace && !isPlace(this.sunRange.location) ? codes.LOCATION_PERMISSION : codes.SUCCESS
  }

  getStartTimeStr(): string {
    return writeClock(this.startTime.startHour, this.startTime.startMin)
  }
  /** Writes when the window ends. `crossDay`: the device takes windows that run past midnight, and the text says so. */
  getEndTimeStr(crossDay = false): string {
    const { endHour, endMin } = this.stopTime
    const { startHour, startMin } = this.startTime
    const text = writeClock(endHour, endMin)
    const isNextDay = endHour * 60 + endMin <= startHour * 60 + startMin
    return crossDay && isNextDay ? I18n.t('SCENE_NEXT_DAY', { time: text }) : text
  }
  /** Describes the window: "08:00 – 20:00 · Monday to Friday". */
  getDescStr(withDays = false): string {
    const words = { any: 'SCENE_TIME_ALL_DAY', day: 'SCENE_TIME_DAY', night: 'SCENE_TIME_NIGHT' } as const
    const key = lookUp(words, this.type)
    const range = this.type === 'range' && `${this.getStartTimeStr()} – ${this.getEndTimeStr(true)}`
    const time = key ? I18n.t(key) : range
    return [time, withDays && createWeeksStr(this.weeks)].filter(Boolean).join(' · ')
  }
  /** For logs, so without the user's place. */
  toJson() {
    const { type, startTime, stopTime, weeks } = this
    return { type, startTime, stopTime, weeks }
  }
}

/** The active time of a new automation. */
export const createDefaultWindow = () => new SceneEffectiveDateTime(DEFAULT_SCENE_EFFECT_DATE_TIME)

/** Reads start, end and days from the cloud's record, in the phone's time zone. The days are those of the start. */
function readClockRange(range: Params): Pick<SceneEffectiveDateTime, 'startTime' | 'stopTime' | 'weeks'> {
  const [startHour, startMin, endHour, endMin] = ['startHour', 'startMin', 'endHour', 'endMin'].map((one) =>
    toNumber(range[one]),
  ) as [number, number, number, number]
  const phoneZone = getPhoneZone()
  const zone = range['optTime'] === 'range' ? toNumber(range['zone'], phoneZone) : phoneZone
  const start = toPhoneTime({ hour: startHour, minute: startMin, days: toNumbers(range['week']) }, zone)
  const stop = toPhoneTime({ hour: endHour, minute: endMin, days: [] }, zone)
  return {
    startTime: { startHour: start.hour, startMin: start.minute },
    stopTime: { endHour: stop.hour, endMin: stop.minute },
    weeks: [...start.days],
  }
}

function readSunRange(range?: Params): SunRange {
  if (!range) return emptySunRange()
  const [longitude, latitude] = String(range['location'] ?? '')
    .split(',')
    .map(Number)
  const extraInfo = toRecord(readLiteral(range['extraInfo']))
  return {
    ...emptySunRange(),
    ...range,
    location: range['location'] ? { longitude: longitude!, latitude: latitude! } : null,
    extraInfo: { ...extraInfo, locale: toText(extraInfo['locale']) },
    startOffsetMinutes: toNumber(range['startOffsetMinutes']),
    endOffsetMinutes: toNumber(range['endOffsetMinutes']),
  }
}
