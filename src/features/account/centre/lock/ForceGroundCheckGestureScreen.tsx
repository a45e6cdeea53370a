import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../../core/look/createStyles'
import { VerticalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { ThemedContainer } from '../../../../ui/small/ThemedContainer'
import { QXText } from '../../../../ui/text/QXText'
import { PatternCheck } from './PatternCheck'

/** Stands in front of the whole app until the right pattern is drawn. */
export function ForceGroundCheckGestureScreen({ onRight }: { onRight(): void }) {
  const styles = screenStyles.use()
  const { top } = useSafeAreaInsets()
  return (
    <ThemedContainer role="dialog" aria-label={I18n.t('PATTERN_LOCK')} style={{ paddingTop: top }}>
      <QXText role="title" accessibilityRole="header" style={styles.title}>
        {I18n.t('PATTERN_LOCK')}
      </QXText>
      <PatternCheck onRight={onRight} />
    </ThemedContainer>
  )
}

const screenStyles = createStyles((colors) => ({
  title: {
    paddingVertical: VerticalSize(28),
    borderBottomWidth: 1,
    borderBottomColor: colors.separatorColor,
    textAlign: 'center',
  },
}))
