/*
 * Lets the user edit a thermostat's week as a draft. The draft starts from the days that weekOf
 * can read, and the program object passes what the page reads and changes on to it. Nothing is
 * sent until the header's save runs, and the screen closes only if the draft reports success.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { type Draft, useDraft } from '../../../things/changes/Draft'
import { readableScreen } from '../../../things/detail/readableScreen'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { mayPlan } from '../../../things/timers/PlanPage'
import { closePage } from '../../../ui/page/leaving'
import { useHeader } from '../../../ui/page/Page'
import { putTime, removeTime, type Week } from '../programs/dayProgram'
import { type Program, ProgramPage } from '../programs/ProgramPage'
import { RMT_THERMOSTAT_PROTOCOL } from './protocol'
import { weekOf } from './points'

/** The functions with which the page reads and changes a draft of the schedule. */
const createProgram = (draft: Draft<Week>): Program => ({
  getTimes: (day) => draft.value[day],
  put(day, next, old) {
    // The edit holds just the one day, so the other days stay unchanged and aren't sent. A day
    // that couldn't be read starts from an empty list.
    draft.edit({ [day]: putTime(draft.value[day] ?? [], next, old) })
    return true
  },
  remove: (day, old) => draft.edit({ [day]: removeTime(draft.value[day] ?? [], old) }),
})

/** Edits the weekly schedule of this wall thermostat. Saving sends all changed days together. */
const RmtThermostatProgramScreen = observer(function RmtThermostatProgramScreen(
  props: ScreenProps<'RmtThermostatProgramScreen'>,
) {
  const { navigation, route } = props
  const { headerCenterText = I18n.t('REPEAT_EXECUTE'), headerRightText = I18n.t('SAVE') } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => weekOf(thing))
  // The initializer runs on the first render only, so the page keeps one program object, bound to
  // the draft of that render.
  const [program] = useState(() => createProgram(draft))
  const save = async () => {
    if (await draft.save()) closePage(navigation)
  }
  // Without permission to plan, the header gets no text for saving.
  useHeader(navigation, headerCenterText, mayPlan(thing) ? headerRightText : undefined, save, draft.isChanged)
  return <ProgramPage {...{ program, thing }} isInUse={stateOf(thing, RMT_THERMOSTAT_PROTOCOL)!.isProgramMode()} />
})
export default readableScreen((thing) => stateOf(thing, RMT_THERMOSTAT_PROTOCOL), RmtThermostatProgramScreen)
