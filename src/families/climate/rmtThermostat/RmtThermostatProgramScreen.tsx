import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { useHeader } from '../../../ui/page/Page'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { type DayId, dayIds } from '../programs/days'
import { type Program, ProgramPage } from '../programs/ProgramPage'
import { toPoint } from './points'
import type { RMT_THERMOSTAT_PROTOCOL } from './protocol'

/** Sunday is 0. */
const toNumber = (day: DayId): number => (dayIds.indexOf(day) + 1) % 7

const createProgram = (protocol: RMT_THERMOSTAT_PROTOCOL): Program => ({
  mayAdd: true,
  getPoints: (day) => [...protocol[day]].sort((a, b) => a.start - b.start).map(toPoint),
  put(day, { hour, minute, target }, old) {
    Object.assign(protocol, {
      whatDay: toNumber(day),
      tmpHour: hour,
      tmpMinute: minute,
      tmpTarget: target,
      editStart: old ? old.hour * 100 + old.minute : null,
    })
    protocol.onSaveTmpProgramData()
  },
  remove(day, { hour, minute }) {
    protocol[day] = protocol[day].filter(({ start }) => start !== hour * 100 + minute)
  },
})

/** The week of this thermostat goes out as a whole: the days that were changed. */
export default observer(function RmtThermostatProgramScreen(props: ScreenProps<'RmtThermostatProgramScreen'>) {
  const { navigation, route } = props
  const { headerCenterText, headerRightText } = route.params
  const thing: Thing = useCurrentThing(route.params.thing, navigation)
  const protocol = thing.protocol as RMT_THERMOSTAT_PROTOCOL
  const [program] = useState(() => {
    protocol.initProgramData()
    return createProgram(protocol)
  })
  useEffect(() => () => protocol.initProgramData(), [protocol])
  const changed = protocol.getChangedDays()
  const isChanged = Object.keys(changed).length > 0
  const save = async () => {
    if (!isChanged) return navigation.pop()
    void LoadingUtil.loading()
    const isDone = await protocol.sendParams(changed).finally(() => LoadingUtil.hiddenLoading())
    if (isDone) navigation.pop()
  }
  const title = headerCenterText ?? I18n.t('REPEAT_EXECUTE')
  useHeader(navigation, title, headerRightText ?? I18n.t('SAVE'), save, isChanged)
  return <ProgramPage program={program} />
})
