import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { Picture } from '../../../things/templates/template'
import { Power, PowerOff } from '../../../ui/icons'
import { getPlugIcon } from './plugIcons'
import { getPlugPicture } from './plugPictures'

export {
  getMatterMaskDescs as default,
  openMatterHelp as getCustomViewDetails,
} from '../../../things/detail/matterHelp'

export const getBackgroundImage = ({ protocol }: Thing): Picture | undefined =>
  getPlugPicture(protocol['switches'].length)

/** The drawing pales by itself when nobody reaches the device. */
export function getDeviceIcon(thing: Thing): { icon: Picture; offlineIcon: Picture } | undefined {
  const icon = getPlugIcon(thing.protocol['switches'].length)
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
