import { RingPicker, type RingPickerProps } from '../colour/RingPicker'

/** What the older colour picker has offered: conversions of colours, and two rings. */
export { fromHsv, toHsv } from '../colour/colour'
export { TamborelRGBHoloColorPicker } from '../colour/TamborelRGBHoloColorPicker'

/** The ring with the picked colour in its centre and sliders for saturation and brightness under it. */
export const HoloColorPicker = (props: Partial<RingPickerProps>) => (
  <RingPicker
    defaultColor="#ffffff"
    currentState="on"
    hideCenterPick={false}
    hideSliders={false}
    onEndColorChange={() => undefined}
    {...props}
  />
)
