import { useEffect } from 'react'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { timerPort } from '../../things/timers/TimerData'
import { QXHeader } from '../../ui/headers/QXHeader'
import { Plus } from '../../ui/icons'
import { SwipeButton } from '../../ui/rows/SwipeRow'

/** Nobody is told of the timers that another phone has changed while they were off: a list that opens reads them again. */
export function useFreshTimers({ template, timerData, groupThing }: Thing): void {
  const hasOwnManager = Boolean(template.timerTemplate?.customTimerManager)
  useEffect(() => {
    if (!hasOwnManager && !groupThing && timerData.deviceEntity) timerPort.readAgain(timerData.deviceEntity)
  }, [timerData, hasOwnManager, groupThing])
}

/** What a row shows when it is swiped aside. */
export const SwipeButtons = ({ of, onSelect, onDelete }: { of: string; onSelect(): void; onDelete(): void }) => (
  <>
    <SwipeButton name={I18n.t('TIMER_SELECT')} of={of} onPress={onSelect} />
    <SwipeButton name={I18n.t('TIMER_AUTH_DELETE')} of={of} danger onPress={onDelete} />
  </>
)

/** A list's header; without the right to add there is no button for it. */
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
