import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Picture } from '../../../things/templates/template'
import { Power, PowerOff } from '../../../ui/icons'
import { getPlugIcon } from './plugIcons'
import { getPlugPicture } from './plugPictures'
import { MATTER_PLUGIN_PROTOCOL } from './protocol'

export {
  getMatterMaskDescs as default,
  openMatterHelp as getCustomViewDetails,
} from '../../../things/detail/matterHelp'

const countSwitches = (thing: Thing): number => stateOf(thing, MATTER_PLUGIN_PROTOCOL)?.switches.length ?? 0

export const getBackgroundImage = (thing: Thing): Picture | undefined => getPlugPicture(countSwitches(thing))

/** The drawing pales by itself when nobody reaches the device. */
export function getDeviceIcon(thing: Thing): { icon: Picture; offlineIcon: Picture } | undefined {
  const icon = getPlugIcon(countSwitches(thing))
  return icon && { icon, offlineIcon: icon }
}

/** A breath of its colour behind the icon that carries it. */
const entry = (isAllOpen: boolean, text: string, icon: typeof Power, color: string) => ({
  isAllOpen,
  text,
  openIcon: icon,
  closeIcon: icon,
  flatListItemWrapStyle: { backgroundColor: `${color}1f` },
  textStyle: { color },
})
export const getAllOnOrOff = () => [
  entry(true, I18n.t('ALL_ON'), Power, '#498FFF'),
  entry(false, I18n.t('ALL_OFF'), PowerOff, '#F1524B'),
]
