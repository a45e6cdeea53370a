import { useEffect, useState } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { TimerSwitchOperationComponent } from '../../things/kits/channelSwitch/TimerSwitchOperationComponent'
import type { Thing } from '../../things/model/Thing'
import type { DeviceTimer, Operation } from '../../things/timers/DeviceTimer'
import { AlarmClock } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { QXTimePicker, type QXTimePickerProps } from '../../ui/pickers/QXTimePicker'
import { EmptyState } from '../../ui/small/EmptyState'
import { ToastUtil } from '../../ui/toasts/ToastUtil'

interface ActionProps {
  thing: Thing
  timer: DeviceTimer
  /** A copy of the editor's own: it is changed in place. */
  operation: Operation
}
/** What the device does then, as its family edits it. Where that has nothing of its own it goes on or off. */
export const ActionEditor = ({ thing, timer, operation }: ActionProps) =>
  operation &&
  (timer.timerTemplate.operationComponent?.(operation, thing) ??
    (operation.turnOn ? <TimerSwitchOperationComponent operation={operation} /> : null))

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
    ToastUtil.showToast(I18n.t('TIMER_OTHER_WORK'))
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
