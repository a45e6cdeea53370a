import { useEffect } from 'react'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { timerPort } from '../../things/timers/TimerData'
import { QXHeader } from '../../ui/headers/QXHeader'
import { Plus } from '../../ui/icons'
import { SwipeButton } from '../../ui/rows/SwipeRow'

/** Reads the timers again when their list opens, as the cloud doesn't report changes of those that are off. */
export function useFreshTimers({ template, timerData, groupThing }: Thing): void {
  const hasOwnManager = Boolean(template.timerTemplate?.customTimerManager)
  useEffect(() => {
    if (!hasOwnManager && !groupThing && timerData.deviceEntity) timerPort.readAgain(timerData.deviceEntity)
  }, [timerData, hasOwnManager, groupThing])
}

/** The buttons of a row that is swiped aside. */
export const SwipeButtons = ({ of, onSelect, onDelete }: { of: string; onSelect(): void; onDelete(): void }) => (
  <>
    <SwipeButton name={I18n.t('TIMER_SELECT')} of={of} onPress={onSelect} />
    <SwipeButton name={I18n.t('TIMER_AUTH_DELETE')} of={of} danger onPress={onDelete} />
  </>
)

/** The header of a list of timers. Without `onAdd` it has no button to add one. */
export const getListHeader = (centerText: string, onLeftComponentPress?: () => void, onAdd?: () => void) =>
  onAdd
    ? QXHeader.QXNavigationHeaderWithRightImage({
        centerText,
        onLeftComponentPress,
        rightComponentImage: Plus,
        rightComponentLabel: I18n.t('ADD'),
        onRightComponentPress: onAdd,
      })
    : QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText, onLeftComponentPress })
