/*
 * Shows a message bar in one of two looks: an alert about the network, or a notice. `tipType`
 * picks icon, colours and role, and the two handlers decide which parts can be pressed. The
 * content and the close button lie side by side, not within each other, so a press on one doesn't
 * set off the other. `QXTipNet` is the network look with a fixed text and no handlers.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Megaphone, WifiOff, X } from '../icons'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { TouchableOrView } from './TouchableOrView'

interface Props {
  tipType: 'tipNetConnect' | 'tipNotice'
  /**
   * The finished text, shown as it is; callers translate it first.
   */
  labelName: string
  numberOfLines?: number
  /**
   * Without it the content is a plain view that can't be pressed.
   */
  contentOnPress?(): void
  /** Called for a press on the close button, which is shown only with this. */
  rightOnPress?(): void
  /**
   * Comes after the bar's own styles and so overrides them.
   */
  wrapStyle?: StyleProp<ViewStyle>
  contentStyle?: StyleProp<ViewStyle>
}

/** A bar with a message above the content of a screen. */
export function QXTip({ tipType, labelName, numberOfLines, contentOnPress, rightOnPress, ...props }: Props) {
  const styles = tipStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  const isNet = tipType === 'tipNetConnect'
  // Colours the icon in both looks but the text only in the network look; a notice keeps the text
  // colour of `QXText`.
  const color = isNet ? colors.errorTextColor : colors.highLightTextColor
  const Icon = isNet ? WifiOff : Megaphone
  return (
    <View
      accessibilityRole={isNet ? 'alert' : undefined}
      style={[styles.bar, isNet ? styles.net : styles.notice, props.wrapStyle]}
    >
      <TouchableOrView onPress={contentOnPress} style={[styles.content, props.contentStyle]}>
        <Icon size={HorizontalSize(34)} color={color} />
        <QXText numberOfLines={numberOfLines} style={[styles.label, isNet && { color }]}>
          {labelName}
        </QXText>
      </TouchableOrView>
      {rightOnPress && (
        <QXTouchableOpacity accessibilityLabel={I18n.t('CLOSE_LABEL')} onPress={rightOnPress} style={styles.close}>
          <X size={HorizontalSize(32)} color={colors.descColor} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/** Says that there is no connection. */
export const QXTipNet = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <QXTip
    tipType="tipNetConnect"
    labelName={I18n.t('NETWORK_NOT_USABLE_TIP')}
    wrapStyle={style}
    contentStyle={{ paddingVertical: VerticalSize(24) }}
  />
)

/**
 * `flex: 1` on content and label lets a long text wrap in the width that icon and close button
 * leave over. The close button is at least 44 points on each side, larger than its icon, to be
 * easy to hit.
 */
const tipStyles = createStyles((colors) => ({
  bar: { flexDirection: 'row', alignItems: 'center', borderRadius: radius.field, overflow: 'hidden' },
  net: { backgroundColor: colors.errorBackgroundColor },
  notice: { backgroundColor: colors.introImgBackcolor },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(28),
  },
  label: { flex: 1, ...typeStyle('note') },
  close: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
}))
