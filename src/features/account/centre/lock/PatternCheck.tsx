/*
 * Asks for the stored pattern and shows how many tries are left, or how long the user must wait. A
 * pattern goes from the pad to patternLock.check; a right one ends in onRight, while any other
 * answer sets the message and, if no tries are left or the check failed, reads the end of the
 * lock-out again. That end drives the countdown, which shows the modal. From there forgetPattern
 * asks for confirmation, signs out and drops the pattern.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { VerticalSize } from '../../../../core/look/measures'
import { attempt } from '../../../../core/launch/attempt'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { LiveText } from '../../../../ui/text/LiveText'
import { signOut } from '../leave/leave'
import { GestureLockModal } from './GestureLockModal'
import { patternLock } from './patternLock'
import { PatternPad } from './PatternPad'

/** Seconds until the next try; 0 when there may be one now. */
function useLockOut() {
  const [end, setEnd] = useState(0)
  const [countDown, setCountDown] = useState(0)
  // If no end can be read, it counts as 0, which means no wait is shown.
  const refresh = () => void attempt('lock-out', patternLock.getLockOutEnd).then((found) => setEnd(found ?? 0))
  useEffect(refresh, [])
  useEffect(() => {
    const tick = () => {
      // Rounded up, so 29,001 ms show as 30 and the last millisecond still shows as 1; 0 appears
      // only when the end is reached.
      const left = Math.max(0, Math.ceil((end - Date.now()) / 1000))
      setCountDown(left)
      if (!left) clearInterval(timer)
    }
    const timer = setInterval(tick, 1000)
    // Shows the right number at once instead of a second later. It must follow setInterval, as
    // tick may clear the timer straight away.
    tick()
    return () => clearInterval(timer)
  }, [end])
  return { countDown, refresh }
}

/** Signs out a user who has forgotten the pattern: only a new sign-in may replace it. */
export async function forgetPattern(): Promise<void> {
  const isGuest = currentUserStore.isAnonyMousLogin
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('GESTURE_LOCK_SCREEN_FORGET_BUTTON'),
    desc: I18n.t(isGuest ? 'SIGN_OUT_GUEST_DESC' : 'GESTURE_FORGET_DESC'),
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('SIGN_OUT'),
    isDanger: isGuest,
    isForemost: true,
  })
  if (!isSure) return
  // The sign-out comes first: if it fails with an error, the pattern is kept and the lock stays
  // on.
  await signOut()
  await attempt('forget pattern', patternLock.forget)
}

/** Asks the user to draw the pattern of the lock. After several wrong ones they have to wait. */
export function PatternCheck({ onRight }: { onRight(): unknown }) {
  const styles = checkStyles.use()
  const { countDown, refresh } = useLockOut()
  const [triesLeft, setTriesLeft] = useState<number>()
  const [isUnreadable, setUnreadable] = useState(false)
  const check = async (pattern: string) => {
    // The answer is true for the right pattern, the number of tries left for a wrong one (0 during
    // a lock-out), or undefined if the check itself failed.
    const answer = await attempt('check pattern', () => patternLock.check(pattern))
    if (answer === true) return onRight()
    setUnreadable(answer === undefined)
    // Turns 0 into undefined too, so the text never says that 0 tries are left.
    setTriesLeft(answer || undefined)
    if (!answer) refresh()
  }
  return (
    <View style={[styles.page, countDown > 0 && styles.hidden]}>
      <LiveText role="row" style={[styles.message, !!triesLeft && styles.wrong]}>
        {triesLeft
          ? I18n.t('GESTURE_WRONG', { count: triesLeft })
          : I18n.t(isUnreadable ? 'GESTURE_UNREADABLE' : 'GESTURE_DRAW')}
      </LiveText>
      <PatternPad onDrawn={check} />
      {countDown > 0 && (
        <GestureLockModal countDown={countDown} cancelable={false} isForemost onPress={() => void forgetPattern()} />
      )}
    </View>
  )
}

const checkStyles = createStyles((colors) => ({
  page: { flex: 1, justifyContent: 'center', gap: VerticalSize(60), paddingBottom: VerticalSize(120) },
  hidden: { opacity: 0 }, // the lock-out has a text of its own in the same place
  message: { minHeight: VerticalSize(48), textAlign: 'center' },
  wrong: { color: colors.errorTextColor },
}))
