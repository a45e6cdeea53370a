import { findSubDevices } from '../../../things/kits/hub/subDevices'
import type { Thing } from '../../../things/model/Thing'

/** The remotes that joined a device as devices of their own. */
export const findRemoteSubDevices = (thing: Thing): Thing[] =>
  findSubDevices(thing).filter(({ template }) => template.device.isRemoteSubDevice)
export const maxRemoteSubDevices = 8
