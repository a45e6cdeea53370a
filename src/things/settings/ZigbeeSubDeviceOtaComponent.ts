import { laterView } from '../../ui/later'

/**
 * The firmware row of a hub's sub-devices, for types that decide themselves which models can be updated (`customOTAComp`).
 */
export const ZigbeeSubDeviceOtaComponent = laterView(
  async () => (await import('./FirmwareRow')).OTASettingItemComponent,
)
