import { I18n } from '../../core/texts/I18n'
import type { DeviceTemplate, Params } from '../templates/template'

/** How many channels a device has. Most types have a fixed number, others leave it to each device. */
export const countChannels = ({ device }: DeviceTemplate, params: Params): number =>
  device.countChannels?.(params) ?? device.size

/** The name of a channel that the user hasn't named. */
export const nameChannel = ({ device }: DeviceTemplate, outlet: number): string =>
  I18n.t(device.hasButtons ? 'BUTTON_NUMBER' : 'CHANNEL', { number: outlet + 1 })
