import { RingPicker, type RingPickerProps } from './RingPicker'

/** The colour ring with its indicator close to the edge. */
export const TamborelRGBHoloColorPicker = (props: Omit<RingPickerProps, 'getPickerPadding'>) => (
  <RingPicker {...props} />
)
