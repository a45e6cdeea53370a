import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { nativeSleep } from '../../../native/timers'
import { paramsOf, readParams } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { commandThing } from '../../../things/command/commandThing'
import { readableScreen } from '../../../things/detail/readableScreen'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { useHeader } from '../../../ui/page/Page'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { type DayId, getToday } from '../programs/days'
import { readDay, type Slot, writeDay } from '../programs/dayProgram'
import type { Point } from '../programs/openPointPicker'
import { type Program, ProgramPage } from '../programs/ProgramPage'
import { getThermostat, isThermostat, isWifi, wsTimeOut } from './kinds'

const toPoint = ({ start, target }: Slot): Point => ({ hour: Math.floor(start / 60), minute: start % 60, target })
const toSlot = ({ hour, minute, target }: Point): Slot => ({ start: hour * 60 + minute, target })
const byTime = (a: Slot, b: Slot): number => a.start - b.start

const getProtocol = (thing: Thing) => getThermostat(findCurrent(thing) ?? thing)
const getPatience = (thing: Thing) => (isWifi(getProtocol(thing)) ? undefined : wsTimeOut)
const sendQuietly = (thing: Thing, params: Params) =>
  commandThing(findCurrent(thing) ?? thing, params, { wsTimeOut: getPatience(thing) })
const send = (thing: Thing, params: Params) => {
  void LoadingUtil.loading()
  return sendQuietly(thing, params).finally(() => LoadingUtil.hiddenLoading())
}
/** One day as the device keeps it; nothing for a day that it hasn't told. */
const dayOf = (thing: Thing, day: DayId, isQuiet = false): Stored<string | undefined> =>
  paramsOf(
    thing,
    [day],
    () => getProtocol(thing)[day],
    (text) => ({ [day]: text }),
    { send: isQuiet ? sendQuietly : send },
  )

interface Put {
  thing: Thing
  day: DayId
  next: Slot
  /** Points are known by their times, as others may have moved them. */
  old?: Slot | undefined
}
/** The day with this point; or why it can't have it. */
function putPoint({ thing, day, next, old }: Put, text: string): string | { refusal: TextKey } {
  const protocol = getProtocol(thing)
  const slots = readDay(text)
  if (!slots) return { refusal: 'PROGRAM_UNKNOWN' }
  const place = slots.findIndex(({ start }) => start === old?.start)
  if (old && place < 0) return { refusal: 'AUTO_CTL_CHANGED' }
  if (isWifi(protocol)) {
    const rest = slots.filter(({ start }, index) => start !== next.start && index !== place)
    return writeDay([...rest, next].sort(byTime))
  }
  // a valve has so many points, no more and no fewer
  if (slots.some(({ start }, index) => start === next.start && index !== place))
    return { refusal: 'SCHEDULE_SAME_TIME' }
  protocol.checkedDay = day
  return protocol.setProgramData(place, Math.floor(next.start / 60), next.start % 60, next.target) ?? text
}
function change(put: Put, isQuiet?: boolean): Promise<boolean> {
  const edit = (text: string) => putPoint(put, text)
  return dayOf(put.thing, put.day, isQuiet).change(
    (text) => edit(text) as string,
    (text) => (edit(text) as { refusal?: TextKey }).refusal,
  )
}

const aMoment = 3000
/** The day is as if nobody had put the point there. */
function isLost({ thing, day, next, old }: Put): boolean {
  const slots = readDay(dayOf(thing, day).known()) ?? []
  const own = slots.find(({ start }) => start === next.start)
  if (own) return old?.start === next.start && own.target === old.target && own.target !== next.target
  return !old || slots.some(({ start }) => start === old.start)
}
/** Who has begun from the same day as this phone writes it without this change, as long as the device takes its time. */
async function standBy(put: Put): Promise<void> {
  for (const wait of [aMoment, getPatience(put.thing)]) {
    if (!wait) return
    await nativeSleep(wait)
    await readParams(put.thing, [put.day]).catch(() => undefined)
    if (isLost(put)) await change(put, true)
  }
}

/** Each room of a group has a day of its own: it gets the change alone. */
function getRooms(thing: Thing, day: DayId, old: Slot | undefined): Pick<Put, 'thing' | 'old'>[] {
  if (!thing.groupThing) return [{ thing, old }]
  const has = (room: Thing) => readDay(dayOf(room, day).known())?.some(({ start }) => start === old?.start)
  return (thing as GroupEntity).deviceList.map((room) => ({ thing: room, old: has(room) ? old : undefined }))
}

/** Each change goes out at once. */
export function createProgram(thing: Thing): Program {
  const hasWifi = isWifi(getProtocol(thing))
  const read = (day: DayId) => readDay(dayOf(thing, day).known())
  return {
    mayAdd: hasWifi,
    isFahrenheit() {
      const protocol = getProtocol(thing)
      return isWifi(protocol) && protocol.tempScale === 'f'
    },
    getPoints: (day) => read(day)?.sort(byTime).map(toPoint),
    async put(day, next, old) {
      const rooms = getRooms(findCurrent(thing) ?? thing, day, old && toSlot(old))
      const puts = rooms.map((room): Put => ({ ...room, day, next: toSlot(next) }))
      const answers = await Promise.all(puts.map((put) => change(put)))
      puts.forEach((put, index) => void (answers[index] && standBy(put)))
      return answers.every(Boolean)
    },
    ...(hasWifi && {
      onShow: (day: DayId) => void (!read(day) && send(thing, { getProgram: day })),
    }),
  }
}

type Props = ScreenProps<'NewThermostatProgramScreen'>
const programScreen = (getTitle: () => string) =>
  observer(function ThermostatProgramScreen({ navigation, route }: Props) {
    const { headerCenterText } = route.params
    const thing = useCurrentThing(route.params.thing, navigation)
    const [program] = useState(() => createProgram(thing))
    useEffect(() => program.onShow?.(getToday()), [program])
    useHeader(navigation, headerCenterText ?? getTitle())
    return <ProgramPage program={program} />
  })

/** Of the thermostat with Wi-Fi, and of those behind a hub. */
export const NewThermostatProgramScreen = readableScreen(
  isThermostat,
  programScreen(() => I18n.t('REPEAT_EXECUTE')),
)
export const ThermostatProgramModeScreen = readableScreen(
  isThermostat,
  programScreen(() => I18n.t('SMART_SCHEDULE') || I18n.t('REPEAT_EXECUTE')),
)
