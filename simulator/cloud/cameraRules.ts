import type { CloudFile } from '../http/Api'
import type { Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { isReported } from './scenes'

// What makes a camera film: a scene that the cloud keeps for it.

/** The scene that makes a camera film. */
const getRule = ({ itemData }: SimThing): Params | undefined =>
  itemData['deviceFeature']?.find(({ trigger }: Params) => trigger?.triggers)

/** Stores the scene that makes a camera film. */
export function storeRule(world: World, camera: SimThing, { sceneId, trigger, operation }: Params): Params {
  const known = getRule(camera)
  const id = sceneId && known?.['sceneId'] === sceneId ? sceneId : world.createId()
  const rule = { sceneId: id, trigger: { disable: known?.['trigger'].disable ?? false, ...trigger }, operation }
  camera.itemData['deviceFeature'] = [rule]
  return rule
}
/** Enables or disables the scene that makes a camera film. */
export function switchRule(camera: SimThing, disable: boolean): Params {
  const rule = getRule(camera)!
  rule['trigger'].disable = disable
  return rule
}

/** Lets cameras film whose scene waits for this change. */
function runRules(world: World, change: Change): void {
  for (const thing of world.things) {
    const rule = getRule(thing)
    if (!rule || rule['trigger'].disable) continue
    const { deviceInfo } = rule['operation']
    const isDue = rule['trigger'].triggers.some((trigger: Params) => isReported(world, trigger['deviceInfo'], change))
    const camera = isDue ? world.findThing(deviceInfo.deviceid) : undefined
    if (camera) world.because(3002, () => world.command(camera, deviceInfo.params))
  }
}

/** Checks after each change of a device whether a camera has to film. */
const rules: CloudFile = (api) => {
  api.world.listen((event, change: Change) => event === 'change' && runRules(api.world, change))
}
export default rules
