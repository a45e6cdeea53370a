import { type AxisLook, AxisSlider } from './AxisSlider'
import type { AxisTouch } from './useAxis'

/** An axis slider whose icon comes with the value beside it. */
export const QXSliderAxis = (props: AxisLook & AxisTouch) => (
  <AxisSlider {...props} insideTextAxis={{ showPercent: props.iconAxis?.showIcon, ...props.insideTextAxis }} />
)
