/*
 * Has a new pattern drawn twice and stores it if both drawings agree. The state first holds the
 * first drawing and is empty until there is one, so it also tells which of the two is being asked
 * for. Replacing an existing pattern needs the permission that the checking screen gives
 * beforehand, and this screen takes it back when it closes.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { VerticalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { useHeader } from '../../../../ui/page/Page'
import { ThemedContainer } from '../../../../ui/small/ThemedContainer'
import { LiveText } from '../../../../ui/text/LiveText'
import { keepOnPhone } from '../../../../ui/toasts/keepOnPhone'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { patternLock } from './patternLock'
import { PatternPad } from './PatternPad'

/**
 * Dots that the line crosses count as well, so touching 1, 3 and 9 is enough: it gives 12369.
 */
const minDots = 4

/** Lets the user draw a new pattern that unlocks the app, twice, and turns this lock on. */
export default function UserCenterPatternLockScreen({ navigation }: ScreenProps<'UserCenterPatternLockScreen'>) {
  useHeader(navigation, I18n.t('PATTERN_LOCK'))
  const styles = screenStyles.use()
  const [first, setFirst] = useState('')
  const [fault, setFault] = useState<TextKey>()
  useEffect(() => () => patternLock.allowChange(false), [])

  const savePattern = async (pattern: string) => {
    const isSame = pattern === first
    // Only the first drawing is measured, as the second has to equal it anyway.
    const isShort = !first && pattern.length < minDots
    setFault(isShort ? 'GESTURE_TOO_SHORT' : first && !isSame ? 'GESTURE_DIFFERENT' : undefined)
    if (isShort) return
    // After 1235 and then 1236 the first drawing is dropped and the user starts over, so a slip in
    // the first one can't trap them.
    if (!isSame) return setFirst(first ? '' : pattern)
    // If saving fails, first is kept, and drawing the same pattern once more tries again.
    if (!(await keepOnPhone(() => patternLock.set(pattern)))) return
    toast('GESTURE_SAVED')
    navigation.goBack()
  }
  return (
    <ThemedContainer>
      <View style={styles.page}>
        <LiveText role="row" style={[styles.message, !!fault && styles.fault]}>
          {I18n.t(fault ?? (first ? 'GESTURE_DRAW_AGAIN' : 'GESTURE_DRAW_NEW'))}
        </LiveText>
        <PatternPad onDrawn={savePattern} />
      </View>
    </ThemedContainer>
  )
}

const screenStyles = createStyles((colors) => ({
  page: { flex: 1, justifyContent: 'center', gap: VerticalSize(60), paddingBottom: VerticalSize(120) },
  message: { minHeight: VerticalSize(48), textAlign: 'center' },
  fault: { color: colors.errorTextColor },
}))
