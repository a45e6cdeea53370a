import { AxisSlider, type AxisSliderProps } from './AxisSlider'

/** The axis slider with steps and a report of its start. */
export const QXSliderAxisNew = (props: AxisSliderProps) => <AxisSlider {...props} />
