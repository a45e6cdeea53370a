import { getSunDescText } from '../../../things/scenes/sceneWords'
import type { SceneSunType } from '../../../things/scenes/SceneSunInfo'
import { showPickerSheet } from '../shared/showPickerSheet'

const steps = [5, 10, 15, 20, 30, 40, 50, 60, 90, 120, 150, 180, 210, 240]
/** Minutes from the sun's event. */
const offsets = [...steps.map((minutes) => -minutes).reverse(), 0, ...steps]

/** How long before or after sunrise or sunset; told at each turn of the wheel. */
export function chooseSunOffset(event: SceneSunType, offset: number, onChange: (offset: number) => void): void {
  // A value from elsewhere has a row of its own: the wheel must not show another one.
  const rows = offsets.includes(offset) ? offsets : [...offsets, offset].sort((a, b) => a - b)
  showPickerSheet({
    title: getSunDescText(event),
    datas: [rows.map((minutes) => ({ id: minutes, text: getSunDescText(event, minutes) }))],
    defaultSelectedArr: [offset],
    onValueChange: ([minutes = 0]) => onChange(minutes),
  })
}
