import { HumidityComfortOperation, TemperatureScreenOperation } from '../../../things/kits/readings/conditions'
import type { SceneTemplate } from '../../../things/templates/template'

/** A scene can start at a temperature or humidity. */
export const climateSensorScenes: SceneTemplate = {
  conditionOperations: { temperature: TemperatureScreenOperation, humidity: HumidityComfortOperation },
}
