/*
 * Lets the user go on only after the right pattern has been drawn. The turnsOff parameter then
 * decides between switching the lock off and moving on to the screen for a new pattern.
 */
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useHeader } from '../../../../ui/page/Page'
import { ThemedContainer } from '../../../../ui/small/ThemedContainer'
import { PatternCheck } from './PatternCheck'
import { keepOnPhone } from '../../../../ui/toasts/keepOnPhone'
import { patternLock } from './patternLock'

/** Asks for the pattern before it is changed or the lock is turned off. */
export default function CheckGestureScreen({ navigation, route }: ScreenProps<'checkGestureScreen'>) {
  const { turnsOff } = route.params
  useHeader(navigation, I18n.t(turnsOff ? 'PATTERN_LOCK' : 'CHANGE_GESTURE'))
  const goOn = async () => {
    if (!turnsOff) {
      // Must come before the next screen saves, as patternLock.set rejects replacing a pattern
      // without this permission.
      patternLock.allowChange(true)
      return navigation.replace('UserCenterPatternLockScreen')
    }
    if (await keepOnPhone(patternLock.turnOff)) navigation.goBack()
  }
  return (
    <ThemedContainer>
      <PatternCheck onRight={goOn} />
    </ThemedContainer>
  )
}
