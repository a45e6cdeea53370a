import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { writeLength } from '../../core/util/words'
import type { Thing } from '../../things/model/Thing'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { OperationType } from '../../things/timers/timerTypes'
import { Repeat } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { Page, useHeader } from '../../ui/page/Page'
import { EmptyState } from '../../ui/small/EmptyState'
import { mayChangeTimers, toggle } from './actions'
import { describeCycle } from './describeCycle'
import { TimerRow } from '../../ui/rows/TimerRow'

interface RowProps {
  thing: Thing
  timer: DurationTimer
  onPress?(): void
}
/** One cycle in a list: "Every 30 min", with its actions below. */
export const CycleRow = observer(({ thing, timer, onPress }: RowProps) => (
  <TimerRow
    title={I18n.t('TIMER_EVERY', { span: writeLength(timer.period * 60) })}
    desc={describeCycle(thing, timer)}
    isOn={timer.enabled === 1}
    onPress={onPress}
    onSwitch={mayChangeTimers(thing, OperationType.Toggle) ? () => toggle(thing, timer) : undefined}
  />
))

/** Shown if the device has no cycle. Guests who may not add one see the reason in place of the button. */
export const NoCycles = ({ onAdd }: { onAdd?(): void }) => (
  <EmptyState
    icon={Repeat}
    title={I18n.t('TIMER_CYCLE_EMPTY')}
    desc={I18n.t(onAdd ? 'TIMER_CYCLE_EMPTY_HINT' : 'TIMER_NOT_ALLOWED')}
    buttonText={onAdd && I18n.t('ADD')}
    onPress={onAdd}
  />
)

interface LookProps {
  navigation: ScreenNavigation
  title: string
  thing: Thing
  timer?: DurationTimer
}
/** The page for guests who may not change the device's cycle. */
export function ReadOnlyCycle({ navigation, title, thing, timer }: LookProps) {
  useHeader(navigation, title)
  return (
    <Page>
      {timer ? (
        <Group>
          <CycleRow thing={thing} timer={timer} />
        </Group>
      ) : (
        <NoCycles />
      )}
    </Page>
  )
}
