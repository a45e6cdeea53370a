import type { SettingItem } from '../../../things/settings/SettingItem'
import { isDevice } from '../rows/facts'
import { getControlType, PinCodeControlTypeComponent } from './PinCodeControlTypeComponent'

export const pinRow: SettingItem = {
  section: 'device',
  label: 'PINCODE_CONTROL_TYPE',
  when: (thing) => isDevice(thing) && getControlType(thing) !== undefined,
  Row: PinCodeControlTypeComponent,
}
