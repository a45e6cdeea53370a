import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { type Draft, useDraft } from '../../../things/changes/Draft'
import { readableScreen } from '../../../things/detail/readableScreen'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { leave } from '../../../ui/page/leaving'
import { useHeader } from '../../../ui/page/Page'
import { type Program, ProgramPage } from '../programs/ProgramPage'
import { RMT_THERMOSTAT_PROTOCOL } from './protocol'
import { byTime, putPoint, removePoint, toPoint, type Week, weekOf } from './points'

function createProgram(draft: Draft<Week>): Program {
  const read = (day: keyof Week) => draft.value[day] ?? []
  return {
    mayAdd: true,
    getPoints: (day) => draft.value[day] && [...draft.value[day]].sort(byTime).map(toPoint), // a day that was never told isn't empty
    put(day, next, old) {
      draft.edit({ [day]: putPoint(read(day), next, old) })
      return true
    },
    remove: (day, old) => draft.edit({ [day]: removePoint(read(day), old) }),
  }
}

/** The week of this thermostat goes out together: the days that were changed. */
const RmtThermostatProgramScreen = observer(function RmtThermostatProgramScreen(
  props: ScreenProps<'RmtThermostatProgramScreen'>,
) {
  const { navigation, route } = props
  const { headerCenterText = I18n.t('REPEAT_EXECUTE'), headerRightText = I18n.t('SAVE') } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => weekOf(thing))
  const [program] = useState(() => createProgram(draft))
  const { isChanged } = draft
  const save = async () => {
    if (!isChanged || (await draft.save())) leave(navigation)
  }
  useHeader(navigation, headerCenterText, headerRightText, save, isChanged)
  return <ProgramPage program={program} />
})
export default readableScreen((thing) => stateOf(thing, RMT_THERMOSTAT_PROTOCOL), RmtThermostatProgramScreen)
