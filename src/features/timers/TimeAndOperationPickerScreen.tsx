/*
 * Edits a span and an action together. The wheels write into the time object that came with the
 * route, the action editor works on a copy of the operation, and saving passes both to
 * `onSubmitTime`. Saving and the test for changes read the two at the moment of the call.
 */
import { useRef, useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { Page, useHeader } from '../../ui/page/Page'
import { readSpan } from '../../things/timers/spans'
import { columnsOf, setInfoTime } from '../../ui/pickers/timeInfo'
import { ActionEditor, TimeWheels } from './parts'

/** Lets the user choose a length of time and an action. `onSubmitTime` has to close the page. */
export default function TimeAndOperationPickerScreen({
  navigation,
  route,
}: ScreenProps<'TimeAndOperationPickerScreen'>) {
  const { timer, deviceEntity, index, title = '', timerType, hourSum, defaultTimeObj, ...params } = route.params
  const [operation] = useState(() => timer.copyOperation(params.operation, deviceEntity, index))
  const info = useRef(defaultTimeObj)
  // Both parts as one text, so a value turned back to where it started counts as unchanged.
  const describe = () => JSON.stringify([readSpan(info.current), operation?.toTimerDo(operation)])
  // `describe` is passed, not called: React uses it for the first render only and keeps that
  // result.
  const [before] = useState(describe)
  const save = () => params.onSubmitTime(operation, info.current, navigation)
  useHeader(navigation, title, I18n.t('Save'), save, () => describe() !== before)
  return (
    <Page>
      <TimeWheels
        {...columnsOf(timerType)}
        value={params.navigateValue}
        hourSum={hourSum}
        hourStr={I18n.t('HOUR')}
        minuteStr={I18n.t('MINUTE')}
        onChange={(text) => setInfoTime(info.current, text, timerType)}
      />
      <ActionEditor thing={deviceEntity} timer={timer} operation={operation} />
    </Page>
  )
}
