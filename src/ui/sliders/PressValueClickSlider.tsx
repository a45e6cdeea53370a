import { type ClickSliderProps, TrackSlider } from './ClickSlider'

export interface PressValueClickSliderProps extends Omit<
  ClickSliderProps,
  'disabled' | 'disabledTouchCallback' | 'thumbShadowStyle' | 'trackBorderRadius' | 'onPressIn'
> {
  trackMarginVertical?: number
  /** The touched value, as soon as the finger is down on a new one. */
  onPressIn?(value: number): void
}

/** `ClickSlider` that answers the finger coming down, not only its moves. */
export const PressValueClickSlider = ({ onPressIn, trackMarginVertical = 0, ...props }: PressValueClickSliderProps) => (
  <TrackSlider {...props} trackMarginVertical={trackMarginVertical} onPressValue={onPressIn} />
)
