import { RingPicker, type RingPickerProps } from './RingPicker'

/** The colour ring whose indicator runs further inside, as `getPickerPadding` says. */
export const TamborelRGBHoloColorSlidePicker = (props: RingPickerProps) => <RingPicker {...props} />
