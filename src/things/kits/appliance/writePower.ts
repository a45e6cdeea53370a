import { I18n } from '../../../core/texts/I18n'
import type { HasOnState } from '../../protocol/abilities'

/** "On", "Off", or "--" for a device that has never said. */
export function writePower(protocol: Partial<HasOnState>): string {
  const isOn = protocol.isOn?.() ?? false
  return isOn || protocol.isTold !== false ? I18n.t(isOn ? 'ON' : 'OFF') : '--'
}
