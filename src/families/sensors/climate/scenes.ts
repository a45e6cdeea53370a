import { HumidityComfortOperation, TemperatureScreenOperation } from '../../../things/kits/readings/conditions'
import type { SceneTemplate } from '../../../things/templates/template'

export const climateSensorScenes: SceneTemplate = {
  conditionOperations: { temperature: TemperatureScreenOperation, humidity: HumidityComfortOperation },
}
