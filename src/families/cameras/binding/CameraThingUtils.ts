import { hasRoute } from '../../../core/registry'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { hasBindCamera } from '../../../things/plugins/showsBrandLogo'

/** The `uiid`s of cameras. */
const cameraTypes = [62, 65, 87, 158]

/** Finds cameras, and the devices that are linked to one. */
export const CameraThingUtils = {
  isCamera: ({ uiid, groupThing }: Thing): boolean => !groupThing && cameraTypes.includes(uiid),
  /** The home's cameras that the app can show. */
  getCameraThingList: (): Thing[] =>
    ThingsStore.thingsList.filter(
      (thing) => CameraThingUtils.isCamera(thing) && hasRoute(thing.template.detailTemplate.name),
    ),
  hasCamera: (): boolean => CameraThingUtils.getCameraThingList().length > 0,
  /** Whether the user has linked a camera to the device. */
  hasBindCamera,
  /** Whether the app is in simplified Chinese. */
  isZhHans: (): boolean => LanguageManager.getLanguageTag() === 'zh-Hans',
}
