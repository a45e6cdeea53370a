import { I18n } from '../../../core/texts/I18n'
import type { HasOnState } from '../../protocol/abilities'

/** "On", "Off", or "--" for a device that hasn't reported its state. `isOn` may stand for a part of the device. */
export function writePower(protocol: Partial<HasOnState>, isOn = protocol.isOn?.() ?? false): string {
  return isOn || protocol.isReported !== false ? I18n.t(isOn ? 'ON' : 'OFF') : '--'
}
