import { observable } from 'mobx'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'

/** Which camera watches over a device, by its id; nothing until that has been read. Cameras fill it. */
export const cameraBinding = observable(
  { bindCamera: undefined as Record<string, string> | undefined },
  {},
  { deep: false },
)

/** A camera of this home watches over the device. */
export function hasBindCamera({ deviceid }: Thing): boolean {
  const camera = cameraBinding.bindCamera?.[deviceid]
  return Boolean(camera && ThingsStore.findDeviceEntityById(camera))
}

/** The picture of a bound camera takes the logo's place. */
export function detailDetailScreenShowLogo(thing: Thing): boolean {
  if (thing.groupThing || !thing.showBrand || !cameraBinding.bindCamera) return false
  return !hasBindCamera(thing) && Boolean(thing.brandLogo)
}
