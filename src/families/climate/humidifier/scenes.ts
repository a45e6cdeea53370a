/*
 * Tells scenes what a humidifier offers: temperature and humidity as conditions, and its switch as
 * a task.
 */
import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { HumidityOperation, TemperatureOperation } from '../../../things/kits/readings/conditions'
import type { Params, SceneTemplate } from '../../../things/templates/template'

/** Turns the humidifier on or off, in the only mode that the app supports. */
export class HumidifierModeOperation extends OnOffSceneOperation {
  override getServerParams(): Params {
    // A disabled task sends no params at all, not even the mode. Otherwise the mode goes along, as
    // in the commands that the protocol creates.
    return this.disable ? {} : { [this.key]: this.value, mode: 'normal' }
  }
}

export const humidifierScenes: SceneTemplate = {
  conditionOperations: { temperature: TemperatureOperation, humidity: HumidityOperation },
  taskOperations: { [OnOffSceneOperation.ACTION_SWITCH_KEY]: HumidifierModeOperation },
  meanWhile: false,
}
