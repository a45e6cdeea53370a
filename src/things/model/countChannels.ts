import type { DeviceTemplate, Params } from '../templates/template'

/** Most types have a fixed number of channels, others leave it to each device. */
export const countChannels = ({ device }: DeviceTemplate, params: Params): number =>
  device.countChannels?.(params) ?? device.size
