/*
 * Draws a round icon button and passes the callbacks of its `step` to the touch: a tap, a press
 * held for 400 ms, and the finger leaving.
 */
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import type { Plus } from '../../../ui/icons'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** What a press on a `StepButton` does, and whether it can be pressed. */
export interface Step {
  onPress(): void
  /**
   * Starts the repeated change, such as `WaitingTarget.hold`; without it the button knows only
   * single taps.
   */
  onHold?(): void
  /**
   * Also runs after a short tap, when `onHold` was never called, so it must do nothing then:
   * `WaitingTarget.release` sends only if a hold was running.
   */
  onRelease?(): void
  /** At the limit, or not available now. */
  disabled?: boolean
}

/** The round minus or plus button beside a value. */
export function StepButton({ step, name, icon: Icon }: { step: Step; name: string; icon: typeof Plus }) {
  const styles = stepStyles.use()
  const { onPress, onHold, onRelease, disabled } = step
  return (
    <QXTouchableOpacity
      accessibilityLabel={name}
      timeOutInterval={-1}
      hitSlop={8}
      disabled={disabled}
      disabledStyle={styles.noVeil}
      delayLongPress={400}
      onLongPress={onHold}
      onPressOut={onRelease}
      onPress={onPress}
      style={[styles.button, disabled && styles.resting]}
    >
      <Icon size={HorizontalSize(44)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
}

/**
 * `icon` styles no view: its colour is read out and handed to the icon as a prop.
 */
const stepStyles = createStyles((colors) => ({
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  resting: pale,
  noVeil: { display: 'none' },
  icon: { color: colors.highLightTextColor },
}))
