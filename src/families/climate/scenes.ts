import { HumidityOperation, TemperatureOperation } from '../../things/kits/readings/conditions'
import { OnOffSceneOperation } from '../../things/kits/channelSwitch/OnOffSceneOperation'
import type { SceneTemplate } from '../../things/templates/template'
import { DifferenceOperation } from './difference/DifferenceOperation'

/** For switches that measure: a reading, or how far it lies from another device's, starts a scene. */
export const measuringSwitchScenes = {
  conditionOperations: {
    currentTemperature: TemperatureOperation,
    currentHumidity: HumidityOperation,
    diff_temperature: DifferenceOperation,
    diff_humidity: DifferenceOperation,
  },
  taskOperations: { switch: OnOffSceneOperation },
  meanWhile: false,
  sceneSupportGroupThing: true,
} satisfies SceneTemplate
