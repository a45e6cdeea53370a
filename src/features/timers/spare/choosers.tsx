/*
 * Offers pages that return one choice to the caller through a callback in the route's parameters.
 * All but the last build a list of values with names and leave the display to ChoicePage, which
 * wraps the general picker. The last one lets the user edit a whole action and hands it back only
 * on saving.
 */
import { useState } from 'react'
import type { Routes, ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getTimerWord, stay } from '../../../things/kits/channelSwitch/MultiChannelTimerOperation'
import type { DurationType } from '../../../things/timers/timerTypes'
import { Page, useHeader } from '../../../ui/page/Page'
import ArrayPickerScreen from '../../../ui/pickers/ArrayPickerScreen'
import { getChannelName } from '../channels'
import { kinds } from '../CycleRows'
import { ActionEditor } from '../parts'

// The choices of the timer editors as pages of their own, for editors from outside this app. No page of the app opens them.
// Each passes on the user's choice and closes.

interface Choice<T> {
  navigation: ScreenNavigation
  route: { key: string; name: string }
  title: string
  choices: readonly { value: T; name: string }[]
  /**
   * Compared by identity with the values; if none matches, nothing is ticked at first.
   */
  picked: T | undefined
  onPick(value: T): void
}
/** A page on which the user chooses one of several values. Closes after the choice. */
function ChoicePage<T>({ navigation, route, title, choices, picked, onPick }: Choice<T>) {
  const params = {
    title,
    isSingle: true,
    cannelable: false,
    options: choices.map((choice) => ({ ...choice, isSelect: choice.value === picked })),
    // The picker returns the options with their ticks. If none is ticked, the caller hears
    // nothing.
    onSubmitData: (options: { value?: T; isSelect?: boolean }[]) => {
      const chosen = options.find(({ isSelect }) => isSelect)
      if (chosen) onPick(chosen.value!)
    },
  }
  // The route comes with the parameters of the choosing page, so they are replaced by those of the
  // picker, while key and name stay.
  return <ArrayPickerScreen navigation={navigation} route={{ ...route, params }} />
}

/** Creates the page on which the user chooses what a timer does, from words such as "on". */
const createActionPage = (words: readonly string[]) =>
  function ActionChooseScreen(props: ScreenProps<'ActionChooseScreen'>) {
    const { title = I18n.t('TIMER_ACTION'), dafaultValue, _actionSelectCallBack } = props.route.params
    const choices = words.map((value) => ({ value, name: getTimerWord(value) }))
    return <ChoicePage {...props} {...{ title, choices }} picked={dafaultValue} onPick={_actionSelectCallBack} />
  }
/**
 * Created once, outside of any rendering: a component made anew on each render would lose its
 * state.
 */
export const actionOfOne = createActionPage(['on', 'off'])
export const actionOfChannel = createActionPage(['on', 'off', stay])

/**
 * Writes into the caller's own operation. The callback gets no value, so the outlet must be set
 * before it's called.
 */
function setOutlet({ operation, _outletCallback }: Routes['OutletChooseScreen'], outlet: number): void {
  operation.outlet = outlet
  _outletCallback()
}
export function OutletChooseScreen(props: ScreenProps<'OutletChooseScreen'>) {
  const { operation, deviceEntity, restOutlets } = props.route.params
  // An empty list of free outlets is kept and gives no choices; only a missing one falls back to
  // all outlets of the device.
  const outlets = restOutlets ?? deviceEntity.timerData.getOutletIndexs()
  return (
    <ChoicePage
      {...props}
      title={I18n.t('channel')}
      choices={outlets.map((value) => ({ value, name: getChannelName(deviceEntity, operation, value) }))}
      picked={operation.outlet}
      onPick={(outlet) => setOutlet(props.route.params, outlet)}
    />
  )
}

export function DurationTypeChooseScreen(props: ScreenProps<'DurationTypeChooseScreen'>) {
  const { type, _typeCallback } = props.route.params
  return (
    <ChoicePage<DurationType>
      {...props}
      title={I18n.t('DEVICE_TIMER_METHOD_TITLE')}
      choices={kinds.map(({ value, text }) => ({ value, name: I18n.t(text) }))}
      picked={type}
      onPick={_typeCallback}
    />
  )
}

export function OperationListScreen({ navigation, route }: ScreenProps<'OperationListScreen'>) {
  const { timer, deviceEntity, index, operationListCallback } = route.params
  // The initializer runs once, so later renders keep the object with the user's edits. There is no
  // setter: the editor must change this very object for the edits to be saved.
  const [operation] = useState(() => timer.copyOperation(route.params.operation, deviceEntity, index))
  // Compares what the timer would do, so an edit that is taken back counts as no change.
  const describe = () => JSON.stringify(operation?.toTimerDo(operation))
  // Passed as an initializer, it runs on the first render only and keeps the state before any
  // edit.
  const [before] = useState(describe)
  const save = () => {
    operationListCallback(operation, index)
    navigation.goBack()
  }
  // The last argument is a function, so the comparison is made at the time of asking and not at
  // the last render.
  useHeader(navigation, I18n.t('OPERATION_ACTION'), I18n.t('Save'), save, () => describe() !== before)
  return (
    <Page>
      <ActionEditor thing={deviceEntity} timer={timer} operation={operation} />
    </Page>
  )
}
