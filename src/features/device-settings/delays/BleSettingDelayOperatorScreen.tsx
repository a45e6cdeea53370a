/*
 * Lets the user choose on or off for a countdown and hands the choice back through `saveFunc`. The
 * type's own timer controls are used where its template has them, otherwise the common on/off
 * ones.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { onOffTimers } from '../../../things/kits/timers'
import { Page } from '../../../ui/page/Page'

/** Chooses what happens at the end of the countdown. */
export default function BleSettingDelayOperatorScreen(props: ScreenProps<'BleSettingDelayOperatorScreen'>) {
  const { navigation, route } = props
  const { thing, initSwitch, saveFunc } = route.params
  const { operation = onOffTimers.operation, operationComponent = onOffTimers.operationComponent } =
    thing.template.timerTemplate ?? {}
  // One object for the page's lifetime: the control receives it, and `save` and `isChanged` read
  // `isOn` from it.
  const [edited] = useState(() => operation!({ switch: initSwitch }, thing))
  const save = () => {
    saveFunc?.(edited.isOn ? 1 : 0)
    return true
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('TIMER_ACTION')}
      save={save}
      isChanged={() => edited.isOn !== (initSwitch === 'on')}
    >
      {operationComponent!(edited, thing)}
    </Page>
  )
}
