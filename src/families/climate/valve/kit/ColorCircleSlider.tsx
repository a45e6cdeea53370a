import { TargetWheel } from '../../../../things/kits/target/TargetWheel'
import { stepFrom } from '../../../../ui/sliders/steps'
import { highestTarget, lowestTarget } from '../model'

const [lowest, highest] = [lowestTarget / 10, highestTarget / 10]
const step = 0.5

interface Props {
  /** In degrees; undefined while it isn't known, or for a group whose members have different targets. */
  value?: number
  /**
   * The temperature from which "warmer" and "colder" count, also while the ring shows no target. Without it the controls
   * are disabled.
   */
  base: number | undefined
  /** Colour of the ring while the valve heats. */
  color?: string
  /** `released`: the finger has left; `stepped`: by a button. */
  selectCallback(value: number, released: boolean, stepped: boolean): void
  onCancel(): void
}

/** Sets the target of a valve, in half degrees. */
export function ColorCircleSlider({ value, base, color, selectCallback, onCancel }: Props) {
  const changeBy = (by: number) =>
    base !== undefined && selectCallback(stepFrom(base, by, lowest, highest, step), false, true)
  return (
    <TargetWheel
      value={String(value ?? '--')}
      isOn
      color={color}
      ring={{ min: lowest, max: highest, step, value: value ?? base }}
      onDrag={(next) => selectCallback(next, false, false)}
      onRelease={(next) => selectCallback(next, true, false)}
      onCancel={onCancel}
      onLess={() => changeBy(-1)}
      onMore={() => changeBy(1)}
    />
  )
}
