import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'

/** Which camera watches over a device, by its id; nothing until that has been read. Cameras fill it. */
export const cameraBinding = { bindCamera: undefined as Record<string, string> | undefined }

/** The picture of a bound camera takes the logo's place. */
export function detailDetailScreenShowLogo({ groupThing, showBrand, deviceid, brandLogo }: Thing): boolean {
  const { bindCamera } = cameraBinding
  if (groupThing || !showBrand || !bindCamera) return false
  const camera = bindCamera[deviceid]
  return !(camera && ThingsStore.findDeviceEntityById(camera)) && Boolean(brandLogo)
}
