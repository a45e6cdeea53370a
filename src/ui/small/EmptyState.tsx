import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { useIsLow } from '../../core/look/useIsLow'
import { useSecondTry } from '../../core/session/useSecondTry'
import { I18n } from '../../core/texts/I18n'
import type { VignetteName } from '../drawings/Vignette'
import { sun, useTones } from '../drawings/tones'
import type { Inbox } from '../icons'
import { laterView } from '../later'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

const Vignette = laterView(async () => (await import('../drawings/Vignette')).Vignette)

interface Props {
  /** What is missing, in a few words. */
  title?: string
  /** What to do about it. */
  desc?: string
  /** The drawing that fits best. */
  drawing?: VignetteName
  /** One of `ui/icons`, if no drawing fits. It is drawn in the sun of a quiet landscape. */
  icon?: typeof Inbox
  /** Replaces the drawing. */
  picture?: ReactNode
  buttonText?: string
  onPress?(): void
  style?: StyleProp<ViewStyle>
}

function Picture({ drawing, icon: Icon }: Pick<Props, 'drawing' | 'icon'>) {
  const { t } = useTones()
  const size = HorizontalSize(useIsLow() ? 280 : 360)
  const mark = size * sun.size
  return (
    <View style={{ width: size, height: size }}>
      <Vignette name={drawing ?? 'empty'} size={size} />
      {Icon && !drawing && (
        <View style={{ position: 'absolute', left: size * sun.x - mark / 2, top: size * sun.y - mark / 2 }}>
          <Icon size={mark} color={t.orbInk} />
        </View>
      )}
    </View>
  )
}

/** Shown by a list or a page that is empty. */
export function EmptyState({ title = I18n.t('LIST_IS_EMPTY'), desc, picture, buttonText, onPress, ...props }: Props) {
  const styles = stateStyles.use()
  const isLow = useIsLow()
  return (
    <View style={[styles.state, isLow && styles.low, props.style]}>
      {picture ?? <Picture {...props} />}
      <View style={styles.words}>
        <QXText role="heading" style={styles.title}>
          {title}
        </QXText>
        {!!desc && (
          <QXText role="body" style={styles.desc}>
            {desc}
          </QXText>
        )}
        {!!buttonText && (
          <QXTouchableOpacity accessibilityLabel={buttonText} onPress={onPress} style={styles.button}>
            <QXText role="heading" style={styles.buttonText}>
              {buttonText}
            </QXText>
          </QXTouchableOpacity>
        )}
      </View>
    </View>
  )
}

/**
 * Shown when a list or a page couldn't be loaded. Loads it again for a press on its button, and with the next
 * connection.
 */
export function ErrorState({ onRetry, ...props }: Omit<Props, 'onPress'> & { onRetry(): void }) {
  useSecondTry(true, onRetry)
  return (
    <EmptyState
      title={I18n.t('LOAD_FAILED')}
      drawing="failed"
      buttonText={I18n.t('RETRY')}
      {...props}
      onPress={onRetry}
    />
  )
}

const stateStyles = createStyles((colors) => ({
  state: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: VerticalSize(60),
    paddingHorizontal: HorizontalSize(70),
  },
  /** On a phone held sideways, text and button are beside the picture, so that they stay in sight. */
  low: { flexDirection: 'row', paddingVertical: 0, paddingHorizontal: HorizontalSize(28) },
  words: { flexShrink: 1, alignItems: 'center' },
  title: { marginTop: VerticalSize(20), textAlign: 'center' },
  desc: { marginTop: VerticalSize(10), color: colors.descColor, textAlign: 'center' },
  button: {
    marginTop: VerticalSize(40),
    minWidth: HorizontalSize(260),
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(48),
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  buttonText: { color: colors.highLightTextColor, textAlign: 'center' },
}))
