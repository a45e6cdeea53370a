import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { commandThing } from '../../../things/command/commandThing'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { useHeader } from '../../../ui/page/Page'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { type DayId, getToday } from '../programs/days'
import { readDay, type Slot, writeDay } from '../programs/dayProgram'
import type { Point } from '../programs/openPointPicker'
import { type Program, ProgramPage } from '../programs/ProgramPage'
import { getThermostat, isWifi, wsTimeOut } from './kinds'

const toPoint = ({ start, target }: Slot): Point => ({ hour: Math.floor(start / 60), minute: start % 60, target })
const toSlot = ({ hour, minute, target }: Point): Slot => ({ start: hour * 60 + minute, target })
const byTime = (a: Slot, b: Slot): number => a.start - b.start

const getProtocol = (thing: Thing) => getThermostat(findCurrent(thing) ?? thing)
const send = (thing: Thing, params: Params) => {
  void LoadingUtil.loading()
  const options = { wsTimeOut: isWifi(getProtocol(thing)) ? undefined : wsTimeOut }
  return commandThing(findCurrent(thing) ?? thing, params, options).finally(() => LoadingUtil.hiddenLoading())
}
/** One day as the device keeps it; nothing for a day that it hasn't told. */
const dayOf = (thing: Thing, day: DayId): Stored<string | undefined> =>
  paramsOf(
    thing,
    [day],
    () => getProtocol(thing)[day],
    (text) => ({ [day]: text }),
    { send },
  )

/** The day with this point; or why it can't have it. Points are known by their times, as others may have moved them. */
function putPoint(thing: Thing, day: DayId, text: string, next: Slot, old?: Slot): string | { refusal: TextKey } {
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
      let refusal: TextKey | undefined
      await dayOf(thing, day).change((text) => {
        const edited = putPoint(thing, day, text, toSlot(next), old && toSlot(old))
        if (typeof edited === 'string') return edited
        refusal = edited.refusal
        return text
      })
      if (refusal) ToastUtil.showToast(I18n.t(refusal))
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
export const NewThermostatProgramScreen = programScreen(() => I18n.t('REPEAT_EXECUTE'))
export const ThermostatProgramModeScreen = programScreen(() => I18n.t('SMART_SCHEDULE') || I18n.t('REPEAT_EXECUTE'))
