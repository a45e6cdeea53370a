import type { SceneTemplate } from '../../../things/templates/template'
import { LightBrightOperation } from '../shared/levels'
import { litTasks } from '../shared/litTasks'
import { type Entries, ZigbeeColorLightOperation } from './ZigbeeColorLightOperation'

export const dimming = litTasks('switch', { [LightBrightOperation.ACTION_BRIGHTNESS_KEY]: LightBrightOperation })

const unset = (value: unknown) => ({ value, disable: true })
const whiteValue: Entries = {
  switch: { value: 'on', disable: false },
  brightness: unset(100),
  colorTemp: unset(50),
}
const colorValue: Entries = {
  ...whiteValue,
  saturation: unset(100),
  hue: unset({ r: 255, g: 0, b: 0 }),
  colorMode: unset('cct'),
}

const whole = (defualtValue: Entries): SceneTemplate => {
  const operations = { [ZigbeeColorLightOperation.ACTION_ZIGBEE_LIGHT_KEY]: ZigbeeColorLightOperation }
  return {
    conditionOperations: operations,
    taskOperations: operations,
    defualtValue,
    sceneSupportGroupThing: true,
  }
}
export const whites = whole(whiteValue)
export const colors = whole(colorValue)
