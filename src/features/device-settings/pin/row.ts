import type { SettingItem } from '../../../things/settings/SettingItem'
import { getControlType, PinCodeControlTypeComponent } from './PinCodeControlTypeComponent'

/** The settings' row that decides whether the device's own keys need a PIN. */
export const pinRow: SettingItem = {
  section: 'device',
  label: 'PINCODE_CONTROL_TYPE',
  when: (thing) => !thing.groupThing && getControlType(thing) !== undefined,
  Row: PinCodeControlTypeComponent,
}
