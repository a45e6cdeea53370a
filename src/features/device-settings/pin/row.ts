import type { SettingItem } from '../../../things/settings/SettingItem'
import { getControlType, PinCodeControlTypeComponent } from './PinCodeControlTypeComponent'

export const pinRow: SettingItem = {
  section: 'device',
  label: 'PINCODE_CONTROL_TYPE',
  when: (thing) => !thing.groupThing && getControlType(thing) !== undefined,
  Row: PinCodeControlTypeComponent,
}
