/*
 * Draws one notice as a row of icon, text, optional action word and optional close button. What
 * the notice contains decides how it behaves: the handlers make it pressable or closable, and
 * `isWarning` changes its colour and its role for screen readers.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { X } from '../../ui/icons'
import { TouchableOrView } from '../../ui/small/TouchableOrView'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import type { Notice } from './notice'

/** Shows a notice as a line above a list. The user can open what it is about, or close it. */
export function NoticeBar({ notice }: { notice: Notice }) {
  const styles = barStyles.use()
  // `icon` is renamed because JSX takes only capitalised names for components. Text is cut to two
  // lines only where a press opens something and no action word is given; otherwise it is shown in
  // full, as the press wouldn't reveal the rest.
  const { icon: Icon, text, isWarning, action, onPress, onClose } = notice
  return (
    <View role={isWarning ? 'status' : undefined} style={[styles.bar, !onClose && styles.even]}>
      <TouchableOrView accessibilityLabel={action ? `${text}, ${action}` : text} onPress={onPress} style={styles.text}>
        <Icon size={HorizontalSize(32)} color={isWarning ? styles.warning.color : styles.action.color} />
        <QXText role="note" numberOfLines={onPress && !action ? 2 : undefined} style={styles.words}>
          {text}
        </QXText>
        {action && (
          <QXText role="note" style={styles.action}>
            {action}
          </QXText>
        )}
      </TouchableOrView>
      {onClose && (
        <QXTouchableOpacity accessibilityLabel={I18n.t('CLOSE_LABEL')} onPress={onClose} style={styles.close}>
          <X size={HorizontalSize(30)} color={styles.icon.color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/**
 * The close button is 44 wide and brings its own space, so the bar needs little padding at its
 * end. Without the button, `even` makes both sides equal at 28. `warning` and `icon` are only read
 * for their colours.
 */
const barStyles = createStyles((colors) => ({
  bar: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: -HorizontalSize(8),
    paddingVertical: 4,
    paddingStart: HorizontalSize(28),
    paddingEnd: HorizontalSize(8),
  },
  even: { paddingEnd: HorizontalSize(28) },
  text: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(16) },
  words: { flex: 1 },
  action: { color: colors.highLightTextColor, fontWeight: '600' },
  warning: { color: colors.errorTextColor },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.descColor },
}))
