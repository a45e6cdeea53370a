import { observable } from 'mobx'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'

/**
 * The ids of the cameras that watch over devices, by the device's id; undefined until they are read. The camera family sets it.
 */
export const cameraBinding = observable(
  { bindCamera: undefined as Record<string, string> | undefined },
  {},
  { deep: false },
)

/** Whether a camera of this home watches over the device. */
export function hasBindCamera({ deviceid }: Thing): boolean {
  const camera = cameraBinding.bindCamera?.[deviceid]
  return Boolean(camera && ThingsStore.findDeviceEntityById(camera))
}

/** Whether the device's page shows the maker's logo. The picture of a camera that watches over it takes its place. */
export function detailDetailScreenShowLogo(thing: Thing): boolean {
  if (thing.groupThing || !thing.showBrand || !cameraBinding.bindCamera) return false
  return !hasBindCamera(thing) && Boolean(thing.brandLogo)
}
