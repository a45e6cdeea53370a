import type { SettingItem } from '../../../things/settings/SettingItem'
import { isDevice, isOwn } from '../rows/facts'
import { getControlType, PinCodeControlTypeComponent } from './PinCodeControlTypeComponent'

export const pinRow: SettingItem = {
  section: 'device',
  at: 930,
  label: 'PINCODE_CONTROL_TYPE',
  when: (thing) => isDevice(thing) && isOwn(thing) && getControlType(thing) !== undefined,
  Row: PinCodeControlTypeComponent,
}
