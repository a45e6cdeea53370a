import { ActivityIndicator, View } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { useStylesOf } from '../small/useStylesOf'
import { QXTouchableText } from '../touch/QXTouchableText'

interface Props {
  /** `empty` shows nothing. */
  state: 'empty' | 'loading' | 'bottomLine'
  /** Set when older entries couldn't be loaded: shows a button that loads them again. */
  onRetry?(): void
  theme?: Scheme
}
/** Shown below the last entry of a list that loads page by page: a spinner, a closing line or a retry button. */
export function ListEnd({ state, onRetry, theme }: Props) {
  const styles = useStylesOf(endStyles, theme)
  if (onRetry)
    return (
      <QXTouchableText style={styles.end} textStyle={styles.retry} onPress={onRetry}>
        {I18n.t('TIME_LINE_MORE')}
      </QXTouchableText>
    )
  if (state === 'empty') return null
  return (
    <View style={styles.end}>
      {state === 'loading' ? (
        <ActivityIndicator accessibilityLabel={I18n.t('LOADING')} color={styles.retry.color} />
      ) : (
        <View accessible accessibilityLabel={I18n.t('TIME_LINE_END')} style={styles.line} />
      )}
    </View>
  )
}

const endStyles = createStyles((colors) => ({
  end: { alignItems: 'center', paddingVertical: VerticalSize(40) },
  retry: { ...typeStyle('note'), color: colors.highLightTextColor },
  line: { width: HorizontalSize(160), height: 1, backgroundColor: colors.separatorColor },
}))
