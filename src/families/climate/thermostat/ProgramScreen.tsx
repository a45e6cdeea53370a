import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { useHeader } from '../../../ui/page/Page'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { type DayId, getToday } from '../programs/days'
import { readDay, type Slot } from '../programs/dayProgram'
import type { Point } from '../programs/openPointPicker'
import { type Program, ProgramPage } from '../programs/ProgramPage'
import { getThermostat, isWifi, wsTimeOut } from './kinds'

/** A point, and its place in the day as the device keeps it. */
interface Placed extends Point {
  index: number
}
const toPoint = ({ start, target }: Slot, index: number): Placed => ({
  index,
  hour: Math.floor(start / 60),
  minute: start % 60,
  target,
})
const byTime = (a: Point, b: Point): number => a.hour * 60 + a.minute - (b.hour * 60 + b.minute)

/** Each change goes out at once; what the device doesn't take is dropped. */
function createProgram(thing: Thing): Program {
  const getProtocol = () => getThermostat(findCurrent(thing) ?? thing)
  const send = (params: object) => {
    void LoadingUtil.loading()
    const options = { wsTimeOut: isWifi(getProtocol()) ? undefined : wsTimeOut }
    return commandThing(findCurrent(thing) ?? thing, params, options).finally(() => LoadingUtil.hiddenLoading())
  }
  const getPoints = (day: DayId) => readDay(getProtocol()[day])?.map(toPoint).sort(byTime)
  return {
    mayAdd: isWifi(getProtocol()),
    isFahrenheit() {
      const protocol = getProtocol()
      return isWifi(protocol) && protocol.tempScale === 'f'
    },
    getPoints: (day) => (getProtocol()[day] ? getPoints(day) : isWifi(getProtocol()) ? [] : undefined),
    async put(day, { hour, minute, target }, old) {
      const protocol = getProtocol()
      const index = (old as Placed | undefined)?.index ?? getPoints(day)?.length ?? 0
      if (isWifi(protocol)) {
        Object.assign(protocol, {
          getProgram: day,
          editIndex: index,
          tmpHour: hour,
          tmpMinute: minute,
          tmpTarget: target,
        })
        protocol.onSaveTmpProgramData()
        if (!(await send({ [day]: protocol[day] }))) protocol.dropProgramData()
        return
      }
      protocol.checkedDay = day
      const text = protocol.setProgramData(index, hour, minute, target)
      if (text) await send({ [day]: text })
    },
    onShow(day) {
      const protocol = getProtocol()
      if (isWifi(protocol) && !protocol[day]) void send({ getProgram: day })
    },
  }
}

type Props = ScreenProps<'NewThermostatProgramScreen'>
const programScreen = (getTitle: () => string) =>
  observer(function ThermostatProgramScreen({ navigation, route }: Props) {
    const { headerCenterText } = route.params
    const thing = useCurrentThing(route.params.thing, navigation)
    const [program] = useState(() => createProgram(thing))
    useEffect(() => {
      program.onShow?.(getToday())
      return () => {
        const protocol = getThermostat(thing)
        if (isWifi(protocol)) protocol.dropProgramData()
      }
    }, [program, thing])
    useHeader(navigation, headerCenterText ?? getTitle())
    return <ProgramPage program={program} />
  })

/** Of the thermostat with Wi-Fi, and of those behind a hub. */
export const NewThermostatProgramScreen = programScreen(() => I18n.t('REPEAT_EXECUTE'))
export const ThermostatProgramModeScreen = programScreen(() => I18n.t('SMART_SCHEDULE') || I18n.t('REPEAT_EXECUTE'))
