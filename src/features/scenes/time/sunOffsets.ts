import { getSunDescText } from '../../../things/scenes/sceneWords'
import type { SceneSunType } from '../../../things/scenes/SceneSunInfo'
import { showPickerSheet } from '../shared/showPickerSheet'

const steps = [5, 10, 15, 20, 30, 40, 50, 60, 90, 120, 150, 180, 210, 240]
/** Minutes before or after sunrise or sunset. */
const offsets = [...steps.map((minutes) => -minutes).reverse(), 0, ...steps]

/** Lets the user choose the time before or after sunrise or sunset. `onChange` is called at each turn of the wheel. */
export function chooseSunOffset(event: SceneSunType, offset: number, onChange: (offset: number) => void): void {
  // another client may have stored a value that isn't in the list: it gets a row of its own
  const rows = offsets.includes(offset) ? offsets : [...offsets, offset].sort((a, b) => a - b)
  showPickerSheet({
    title: getSunDescText(event),
    datas: [rows.map((minutes) => ({ id: minutes, text: getSunDescText(event, minutes) }))],
    defaultSelectedArr: [offset],
    onValueChange: ([minutes = 0]) => onChange(minutes),
  })
}
