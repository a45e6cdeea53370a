import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Picture } from '../template'
import { CurtainPicture, HeaterPicture, HumidifierPicture, ValvePicture } from './climate'
import { SpeakerPicture, UnknownPicture } from './hubs'
import { BulbPicture, CeilingLightPicture, FanLightPicture, FanPicture, StripPicture } from './lights'
import { PlugPicture, SocketPicture, SwitchPicture } from './power'

/** The pictures that the user may choose for a device. The cloud stores the place in this list, from 1 on: add new ones last. */
const kinds: readonly (readonly [name: string, text: TextKey, picture: Picture])[] = [
  ['socket', 'ICON_SOCKET', SocketPicture],
  ['plug', 'ICON_PLUG', PlugPicture],
  ['switch', 'ICON_SWITCH', SwitchPicture],
  ['bulb', 'ICON_BULB', BulbPicture],
  ['ceilingLight', 'ICON_CEILING_LIGHT', CeilingLightPicture],
  ['strip', 'ICON_STRIP', StripPicture],
  ['fan', 'ICON_FAN', FanPicture],
  ['fanLight', 'ICON_FAN_LIGHT', FanLightPicture],
  ['curtain', 'ICON_CURTAIN', CurtainPicture],
  ['heater', 'ICON_HEATER', HeaterPicture],
  ['humidifier', 'ICON_HUMIDIFIER', HumidifierPicture],
  ['speaker', 'ICON_SPEAKER', SpeakerPicture],
  ['valve', 'ICON_VALVE', ValvePicture],
]
/** Finds a kind by its number or its name. */
const findKind = (iconType: number | string) => kinds[Number(iconType) - 1] ?? kinds.find(([name]) => name === iconType)

/** The pictures that the user may choose, by name. */
export const iconTypes: Record<string, Picture> = Object.fromEntries(kinds.map(([name, , picture]) => [name, picture]))

/** The picture of an icon type; "default" is the device type's own. */
export const getDeviceIcon = (iconType: number | string, own: Picture = UnknownPicture): Picture =>
  findKind(iconType)?.[2] ?? own

/** The name and picture of an icon type, for choosing one. */
export function getDeviceIconName(iconType: number | string = 'default'): { name: string; icon?: Picture } {
  const kind = findKind(iconType)
  return kind ? { name: I18n.t(kind[1]), icon: kind[2] } : { name: I18n.t('ICON_DEFAULT') }
}
