import { I18n } from '../../../core/texts/I18n'
import { describeMissing, reliesOn } from '../../../things/model/reliesOn'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** Which thermometer the panel uses; the Bluetooth sensor hangs on the panel itself. */
export const sources = { builtIn: 0, device: 1, bluetooth: 2 } as const
/** A thermometer that the panel can use: its kind, and the device that has it. */
export interface Source {
  tempsource: (typeof sources)[keyof typeof sources]
  deviceid: string
}

/** The user's devices that measure a room's temperature. */
export const findTemperatureSensors = (): Thing[] =>
  ThingsStore.filterMyDeviceEntity().filter(({ protocol }) => protocol.roomAir)

/** The sensor from which the panel gets its temperature. */
export function getSource(panel: Thing, protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): Source {
  const { tempsource, sDeviceid } = protocol
  if (tempsource === sources.device && sDeviceid) return { tempsource, deviceid: sDeviceid }
  return {
    tempsource: tempsource === sources.bluetooth ? sources.bluetooth : sources.builtIn,
    deviceid: panel.deviceid,
  }
}

/**
 * Why the room's temperature isn't known: the device with the panel's thermometer is offline, or has left the home. The
 * panel's own readings are old then. Empty if all is well. For observers.
 */
export function describeSilentSource(panel: Thing): string {
  const protocol = stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  const { tempsource, deviceid } = protocol ? getSource(panel, protocol) : {}
  // a borrower of the panel may not see its source
  if (tempsource !== sources.device || !isOwners(panel)) return ''
  const reliance = reliesOn([deviceid!])
  return reliance.responding === 'all' ? '' : describeMissing(reliance) || I18n.t('THERMOSTAT_SENSOR_GONE')
}
