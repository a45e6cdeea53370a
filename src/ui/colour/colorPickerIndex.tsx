import { RingPicker, type RingPickerProps } from './RingPicker'

export { fromHsv, toHsv } from './colour'
export { TamborelRGBHoloColorPicker } from './TamborelRGBHoloColorPicker'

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
