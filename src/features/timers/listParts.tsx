import { useEffect, useRef } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { timerPort } from '../../things/timers/TimerData'
import { QXHeader } from '../../ui/headers/QXHeader'
import { Plus } from '../../ui/icons'
import type { SwipeRowHandle } from '../../ui/rows/SwipeRow'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'

/** Nobody is told of the timers that another phone has changed while they were off: a list that opens reads them again. */
export function useFreshTimers({ template, timerData, groupThing }: Thing): void {
  const hasOwnManager = Boolean(template.timerTemplate?.customTimerManager)
  useEffect(() => {
    if (!hasOwnManager && !groupThing && timerData.deviceEntity) timerPort.readAgain(timerData.deviceEntity)
  }, [timerData, hasOwnManager, groupThing])
}

/** The row whose buttons show. Another one that opens closes it. */
export function useOpenRow() {
  const open = useRef<SwipeRowHandle>(null)
  return {
    onOpen(row: SwipeRowHandle) {
      if (open.current?.animHide !== row.animHide) open.current?.animHide()
      open.current = row
    },
    close() {
      open.current?.animHide()
      open.current = null
    },
  }
}

/** What a row shows when it is swiped aside. */
export function SwipeButtons({ onSelect, onDelete }: { onSelect(): void; onDelete(): void }) {
  const styles = partStyles.use()
  const button = (text: string, onPress: () => void, style: object) => (
    <QXTouchableOpacity accessibilityLabel={text} onPress={onPress} style={[styles.button, style]}>
      <QXText role="value" style={styles.buttonText}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
  return (
    <>
      {button(I18n.t('TIMER_SELECT'), onSelect, styles.select)}
      {button(I18n.t('TIMER_AUTH_DELETE'), onDelete, styles.delete)}
    </>
  )
}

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

const partStyles = createStyles(() => ({
  button: { width: HorizontalSize(150), alignItems: 'center', justifyContent: 'center' },
  buttonText: { color: '#ffffff', textAlign: 'center' },
  select: { backgroundColor: '#6B7671' },
  delete: { backgroundColor: '#C2362B' },
}))
