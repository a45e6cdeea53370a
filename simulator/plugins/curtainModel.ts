import { DynamicFunctionTemplates } from '../../src/things/plugins/functions/DynamicFunctionTemplates'
import type { FunctionModel } from '../../src/things/plugins/functions/model'

/** The device type (`uiid`) of curtains that a plug-in serves. */
export const curtainType = 7023

/** The app knows this type; the cloud's description has more languages. */
const known = DynamicFunctionTemplates[`uiid${curtainType}`]!
export const curtainModel: FunctionModel = {
  ...known,
  thingCategory: 'curtain',
  communicatePriority: ['wifi'],
  localization: {
    ...known.localization,
    en: {
      CURTAIN_ACTION: 'Curtain',
      CURTAIN_OPEN: 'Open',
      CURTAIN_CLOSE: 'Close',
      CURTAIN_PAUSE: 'Pause',
      CUR_PERCENT: 'Open to',
      TEMPERATURE: 'Temperature',
      HUMIDITY: 'Humidity',
      ILLUMINATION: 'Brightness',
    },
  },
}
