import { DynamicFunctionTemplates } from '../../src/things/plugins/functions/DynamicFunctionTemplates'
import type { FunctionModel } from '../../src/things/plugins/functions/model'

/** The device type (`uiid`) of curtains that a plug-in serves. */
export const curtainType = 7023

/** The app’s own description of this type. */
const known = DynamicFunctionTemplates[`uiid${curtainType}`]!
/** The cloud’s description of these curtains: like the app’s own, but also in English. */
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
