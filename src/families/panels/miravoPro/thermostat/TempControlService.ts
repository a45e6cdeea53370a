import * as create from './create'
import * as edits from './edits'
import { getCurrentSourceInfoById } from './ownPairs'
import * as plans from './plans'
import { getThingTempControlItem } from './record'
import { getTemostatSmartScene } from './scenePairs'

/** All that can be done to the thermostats of a panel. Each change returns a code that says how it has ended. */
export const TempControlService = {
  getThingTempControlItem,
  getTemostatSmartScene,
  getCurrentSourceInfoById,
  ...create,
  ...edits,
  ...plans,
}
