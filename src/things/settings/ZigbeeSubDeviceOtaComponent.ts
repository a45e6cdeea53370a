import { laterView } from '../../ui/later'

/** For types that say themselves which of their models take firmware (`customOTAComp`): sub-devices of a hub. */
export const ZigbeeSubDeviceOtaComponent = laterView(
  async () => (await import('./FirmwareRow')).OTASettingItemComponent,
)
