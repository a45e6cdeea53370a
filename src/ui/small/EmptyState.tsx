import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { CloudOff, Inbox } from '../icons'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

interface Props {
  /** What is missing, in a few words. */
  title?: string
  /** What to do about it. */
  desc?: string
  /** One of `ui/icons`, or a drawing in its place. */
  icon?: typeof Inbox
  picture?: ReactNode
  buttonText?: string
  onPress?(): void
  style?: StyleProp<ViewStyle>
}

/** What a list or a page shows while it has nothing to show. */
export function EmptyState({ title = I18n.t('LIST_IS_EMPTY'), desc, icon: Icon = Inbox, picture, ...props }: Props) {
  const styles = stateStyles.use()
  const { descColor } = getThemeColor(useQXColorScheme())
  return (
    <View style={[styles.state, props.style]}>
      {picture ?? (
        <View style={styles.disc}>
          <Icon size={HorizontalSize(64)} strokeWidth={1.6} color={descColor} />
        </View>
      )}
      <QXText style={styles.title}>{title}</QXText>
      {!!desc && <QXText style={styles.desc}>{desc}</QXText>}
      {!!props.buttonText && (
        <QXTouchableOpacity accessibilityLabel={props.buttonText} onPress={props.onPress} style={styles.button}>
          <QXText style={styles.buttonText}>{props.buttonText}</QXText>
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/** The same for something that failed to load, with a way to try again. */
export const ErrorState = ({ onRetry, ...props }: Omit<Props, 'onPress'> & { onRetry(): void }) => (
  <EmptyState title={I18n.t('LOAD_FAILED')} icon={CloudOff} buttonText={I18n.t('RETRY')} {...props} onPress={onRetry} />
)

const stateStyles = createStyles((colors) => ({
  state: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: VerticalSize(80),
    paddingHorizontal: HorizontalSize(80),
  },
  disc: {
    width: Size(144),
    height: Size(144),
    borderRadius: Size(72),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.inputColor,
  },
  title: { marginTop: VerticalSize(36), fontSize: Size(32), fontWeight: '600', textAlign: 'center' },
  desc: {
    marginTop: VerticalSize(12),
    color: colors.descColor,
    fontSize: Size(28),
    lineHeight: Size(42),
    textAlign: 'center',
  },
  button: {
    marginTop: VerticalSize(40),
    minWidth: HorizontalSize(240),
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(48),
    borderRadius: 22,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  buttonText: { color: colors.highLightTextColor, fontSize: Size(30), fontWeight: '600' },
}))
