import { type ReactNode, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { QXHeader } from '../../ui/headers/QXHeader'
import { Plus, Trash2 } from '../../ui/icons'
import type { SwipeRowHandle } from '../../ui/rows/SwipeRow'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'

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
      <QXText style={styles.buttonText}>{text}</QXText>
    </QXTouchableOpacity>
  )
  return (
    <>
      {button(I18n.t('TIMER_SELECT'), onSelect, styles.select)}
      {button(I18n.t('TIMER_AUTH_DELETE'), onDelete, styles.delete)}
    </>
  )
}

/** Stands below the list while timers are being chosen. */
export function DeleteBar({ isEmpty, onPress }: { isEmpty: boolean; onPress(): void }) {
  const styles = partStyles.use()
  const { color } = isEmpty ? styles.barOff : styles.barText
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('TIMER_AUTH_DELETE')}
      disabled={isEmpty}
      disabledStyle={{}}
      onPress={onPress}
      style={styles.bar}
    >
      <Trash2 size={Size(40)} color={color} />
      <QXText style={[styles.barText, { color }]}>{I18n.t('TIMER_AUTH_DELETE')}</QXText>
    </QXTouchableOpacity>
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

/** The cards of a list. */
export const TimerCard = ({ children }: { children: ReactNode }) => (
  <View style={partStyles.use().card}>{children}</View>
)

const partStyles = createStyles((colors) => ({
  card: { borderRadius: Size(24), overflow: 'hidden' },
  button: { width: HorizontalSize(150), alignItems: 'center', justifyContent: 'center' },
  buttonText: { color: colors.buttonTitleColor, fontSize: Size(28), fontWeight: '500', textAlign: 'center' },
  select: { backgroundColor: '#6B7671' },
  delete: { backgroundColor: '#C2362B' },
  bar: {
    minHeight: VerticalSize(120),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
    borderTopWidth: 1,
    borderColor: colors.separatorColor,
    backgroundColor: colors.itemBackgroundColor,
  },
  barText: { color: colors.errorTextColor, fontSize: Size(30), fontWeight: '500' },
  barOff: { color: colors.disableTxtColor },
}))
