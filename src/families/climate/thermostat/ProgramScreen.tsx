/*
 * Makes two screens for a weekly schedule from one factory; they differ only in their default
 * title. Both are wrapped in `readableScreen` with `getThermostat`, and leave the drawing to
 * `ProgramPage`.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { findAsked } from '../../../connectivity/operator/presses'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isBusy } from '../../../things/command/onItsWay'
import { readableScreen } from '../../../things/detail/readableScreen'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { useHeader } from '../../../ui/page/Page'
import { getToday } from '../programs/days'
import { ProgramPage } from '../programs/ProgramPage'
import { getThermostat, programMode } from './kinds'
import { createProgram } from './program'

type Props = ScreenProps<'NewThermostatProgramScreen'>
/**
 * The title is a function, so its text is looked up on drawing and not when the module loads.
 */
const programScreen = (getTitle: () => string) =>
  observer(function ThermostatProgramScreen({ navigation, route }: Props) {
    const { headerCenterText } = route.params
    const thing = useCurrentThing(route.params.thing, navigation)
    // The initializer runs once per opened screen, so edits in the program survive a redraw, even
    // if `thing` is replaced.
    const [program] = useState(() => createProgram(thing))
    // `onShow` is optional; whatever it returns goes to React as the effect's cleanup.
    useEffect(() => program.onShow?.(getToday()), [program])
    useHeader(navigation, headerCenterText ?? getTitle())
    // the press that chooses the schedule also opens this page, before the thermostat has answered
    const asked = isBusy(thing) ? findAsked(thing, 'workMode') : undefined
    // A mode that is still on its way wins over the reported one.
    const mode = asked ?? getThermostat(thing)?.workMode
    return <ProgramPage {...{ program, thing }} isInUse={mode === programMode} />
  })

/** The weekly schedule of the thermostat with Wi-Fi. */
export const NewThermostatProgramScreen = readableScreen(
  getThermostat,
  programScreen(() => I18n.t('REPEAT_EXECUTE')),
)
/** The weekly schedule of thermostats behind a hub. */
export const ThermostatProgramModeScreen = readableScreen(
  getThermostat,
  programScreen(() => I18n.t('SMART_SCHEDULE') || I18n.t('REPEAT_EXECUTE')),
)
