import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { QuietButton } from '../../../../ui/page/Buttons'
import { ThemedContainer } from '../../../../ui/small/ThemedContainer'
import { LiveText } from '../../../../ui/text/LiveText'
import { QXText } from '../../../../ui/text/QXText'
import { forgetPattern, PatternCheck } from './PatternCheck'

/** The frame of the pages that cover the app: a title, and the content below it. */
function LockScreen({ children }: { children: ReactNode }) {
  const styles = screenStyles.use()
  const { top } = useSafeAreaInsets()
  return (
    <ThemedContainer role="dialog" aria-label={I18n.t('PATTERN_LOCK')} style={{ paddingTop: top }}>
      <QXText role="title" accessibilityRole="header" style={styles.title}>
        {I18n.t('PATTERN_LOCK')}
      </QXText>
      {children}
    </ThemedContainer>
  )
}

/** Covers the whole app until the right pattern is drawn. */
export const ForceGroundCheckGestureScreen = ({ onRight }: { onRight(): void }) => (
  <LockScreen>
    <PatternCheck onRight={onRight} />
  </LockScreen>
)

/** Covers the app while the phone can't read the stored pattern. This may last, so the user can sign in again. */
export function UnreadableLockScreen() {
  const styles = screenStyles.use()
  return (
    <LockScreen>
      <View style={styles.wait}>
        <LiveText role="row" style={styles.text}>
          {I18n.t('GESTURE_UNREADABLE')}
        </LiveText>
        <QuietButton name={I18n.t('GESTURE_LOCK_SCREEN_FORGET_BUTTON')} onPress={forgetPattern} />
      </View>
    </LockScreen>
  )
}

const screenStyles = createStyles((colors) => ({
  title: {
    paddingVertical: VerticalSize(28),
    borderBottomWidth: 1,
    borderBottomColor: colors.separatorColor,
    textAlign: 'center',
  },
  wait: { flex: 1, justifyContent: 'center', gap: VerticalSize(60), paddingHorizontal: HorizontalSize(48) },
  text: { textAlign: 'center' },
}))
