import { RingPicker, type RingPickerProps } from './RingPicker'

/**
 * The colour ring for pages that move its indicator inwards with `getPickerPadding`, which
 * `TamborelRGBHoloColorPicker` doesn't take.
 */
export const TamborelRGBHoloColorSlidePicker = (props: RingPickerProps) => <RingPicker {...props} />
