import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Picture } from '../../../things/templates/template'
import { getPlugIcon } from './plugIcons'
import { MATTER_PLUGIN_PROTOCOL } from './protocol'

/** Texts for a plug that can't be reached, and the function that opens further help. */
export {
  getMatterMaskDescs as default,
  openMatterHelp as getCustomViewDetails,
} from '../../../things/detail/matterHelp'

const countSwitches = (thing: Thing): number => stateOf(thing, MATTER_PLUGIN_PROTOCOL)?.switches.length ?? 0

/** The plug's large picture, with as many sockets as the plug has. */
export const getBackgroundImage = (thing: Thing): Picture | undefined => getPlugIcon(countSwitches(thing))

/** The plug's icons. Both are the same, as a drawing gets paler by itself while the device can't be reached. */
export function getDeviceIcon(thing: Thing): { icon: Picture; offlineIcon: Picture } | undefined {
  const icon = getPlugIcon(countSwitches(thing))
  return icon && { icon, offlineIcon: icon }
}
