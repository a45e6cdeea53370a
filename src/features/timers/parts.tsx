import { useEffect, useState } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { TimerSwitchOperationComponent } from '../../things/kits/channelSwitch/TimerSwitchOperationComponent'
import { getTimerWord, stay } from '../../things/kits/channelSwitch/MultiChannelTimerOperation'
import { ChoiceRow } from '../../things/kits/pickers/ChoiceRow'
import { useRedraw } from '../../things/kits/useRedraw'
import { getLockedChannels, type Thing } from '../../things/model/Thing'
import type { DeviceTimer, Operation } from '../../things/timers/DeviceTimer'
import { AlarmClock } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { QXTimePicker, type QXTimePickerProps } from '../../ui/pickers/QXTimePicker'
import { EmptyState } from '../../ui/small/EmptyState'
import { toast } from '../../ui/toasts/ToastUtil'
import { getChannelName, getLockNote } from './channels'

interface ActionProps {
  thing: Thing
  timer: DeviceTimer
  /** The editor's own copy, which is changed in place. */
  operation: Operation
}
/** One row for each channel that timers may switch. */
function ChannelRows({ thing, timer, operation }: ActionProps) {
  const redraw = useRedraw()
  const entries = operation?.switches ?? []
  const isSingle = entries.length === 1 && entries[0]!.outlet === 0
  const locked = getLockedChannels(thing)
  const words = isSingle && !timer.timerTemplate.singleSupportKeep ? ['on', 'off'] : ['on', 'off', stay]
  const choices = words.map((value) => ({ value, text: getTimerWord(value) }))
  return (
    <Group note={getLockNote(thing)}>
      {entries
        .filter(({ outlet }) => !locked.includes(outlet))
        .map((entry) => (
          <ChoiceRow
            key={entry.outlet}
            name={isSingle ? I18n.t('OPERATION_ACTION') : getChannelName(thing, operation, entry.outlet)}
            choices={choices}
            value={entry.switch}
            onPress={(word) => {
              entry.switch = word
              redraw()
            }}
          />
        ))}
    </Group>
  )
}

/** Chooses what a timer does: for each channel, by the device type's own controls, or just "on" or "off". */
export function ActionEditor(props: ActionProps) {
  const { thing, timer, operation } = props
  const { mulOutletAble, operationComponent, otherOperationComponent: Other } = timer.timerTemplate
  if (!operation) return null
  const ofAll = mulOutletAble && operation.outlet === undefined // a cycle has just one
  if (ofAll && (operation.switches || Other))
    return (
      <>
        {operation.switches && <ChannelRows {...props} />}
        {Other && <Other operation={operation} thing={thing} submitCallback={() => undefined} />}
      </>
    )
  return (
    operationComponent?.(operation, thing) ??
    (operation.turnOn ? <TimerSwitchOperationComponent operation={operation} /> : null)
  )
}

export const TimeWheels = ({ title, ...props }: QXTimePickerProps & { title?: string }) => (
  <Group title={title}>
    <QXTimePicker {...props} style={partStyles.use().wheels} />
  </Group>
)

/** Whether the device became a motor, or switches, while the page was open. Only for observers. */
export function useHasOtherWork({ protocol }: Thing): boolean {
  const work = protocol?.work
  const [opened] = useState(work)
  return work !== opened
}

/** Closes a list of timers after the device was wired otherwise. A toast, or an open editor, says why. */
export function useSameWork(thing: Thing, navigation: ScreenNavigation): void {
  const hasOtherWork = useHasOtherWork(thing)
  useEffect(() => {
    if (!hasOtherWork) return undefined
    if (!navigation.isFocused()) return navigation.addListener('focus', () => navigation.goBack())
    toast('TIMER_OTHER_WORK')
    navigation.goBack()
    return undefined
  }, [hasOtherWork, navigation])
}

interface GoneProps {
  navigation: ScreenNavigation
  title?: TextKey
}
/** Shown in place of an editor when another phone has deleted the timer, or when the device works as something else now. */
export const GoneTimer = ({ navigation, title = 'TIMER_GONE' }: GoneProps) => (
  <Page>
    <EmptyState
      icon={AlarmClock}
      title={I18n.t(title)}
      buttonText={I18n.t('BACK')}
      onPress={() => navigation.goBack()}
    />
  </Page>
)

const partStyles = createStyles(() => ({
  wheels: { paddingHorizontal: HorizontalSize(100) },
}))
