import { useEffect, useReducer, useState } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { TimerSwitchOperationComponent } from '../../things/kits/channelSwitch/TimerSwitchOperationComponent'
import { getTimerWord, stay } from '../../things/kits/channelSwitch/MultiChannelTimerOperation'
import { ChoiceRow } from '../../things/kits/pickers/ChoiceRow'
import { getLockedChannels, type Thing } from '../../things/model/Thing'
import type { DeviceTimer, Operation } from '../../things/timers/DeviceTimer'
import { AlarmClock } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { QXTimePicker, type QXTimePickerProps } from '../../ui/pickers/QXTimePicker'
import { EmptyState } from '../../ui/small/EmptyState'
import { toast } from '../../ui/toasts/ToastUtil'
import { getChannelName } from './channels'

interface ActionProps {
  thing: Thing
  timer: DeviceTimer
  /** A copy of the editor's own: it is changed in place. */
  operation: Operation
}
/** One row for each channel that may be turned. */
function ChannelRows({ thing, timer, operation }: ActionProps) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const entries = operation?.switches ?? []
  const isSingle = entries.length === 1 && entries[0]!.outlet === 0
  const locked = getLockedChannels(thing)
  const words = isSingle && !timer.timerTemplate.singleSupportKeep ? ['on', 'off'] : ['on', 'off', stay]
  const choices = words.map((value) => ({ value, text: getTimerWord(value) }))
  return (
    <Group>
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

/**
 * What the device does then, in every editor: its channels and what it does beside them, or what its family draws. Where
 * that has nothing of its own it goes on or off.
 */
export function ActionEditor(props: ActionProps) {
  const { thing, timer, operation } = props
  const { mulOutletAble, operationComponent, otherOperationComponent: Other } = timer.timerTemplate
  if (!operation) return null
  const ofAll = mulOutletAble && operation.outlet === undefined // a cycle has one of them
  if (ofAll && (operation.switches || Other))
    return (
      <>
        {operation.switches && <ChannelRows {...props} />}
        {Other && <Other operation={operation} submitCallback={() => undefined} />}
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

/** For pages that are observers: another phone has turned the device to something else since they were opened. */
export function useHasOtherWork({ protocol }: Thing): boolean {
  const work = protocol?.work
  const [opened] = useState(work)
  return work !== opened
}

/** A list of timers closes then with a word; where an editor above it has said so, once that is left. */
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
/** In place of an editor whose timer somebody has deleted elsewhere, or of timers that no longer fit their device. */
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
