/*
 * Chooses the picture of a device that is being added, from its uiid if that is known and
 * otherwise from its network's name. Both exports fall back to a camera or a plug.
 */
import { observer } from 'mobx-react-lite'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { DeviceTemplateRegistry } from '../../things/templates/DeviceTemplateRegistry'
import { getTypePicture } from '../../things/templates/typePicture'
import { isHAPORNXWiFiSSID } from '../../connectivity/pairing/wifiNames'
import { Cctv, Plug } from '../../ui/icons'
import type { Picture } from '../../ui/touch/QXImage'

/** The icon of a device that isn't in the home yet. */
export function getDevicePicture(uiid?: number, ssid?: string): Picture {
  const defaultIcon = isHAPORNXWiFiSSID(ssid) ? Cctv : Plug
  // Compared with undefined, so that a uiid of 0 would still be looked up.
  return uiid === undefined ? defaultIcon : getTypePicture(uiid, defaultIcon)
}

interface Props {
  uiid?: number
  ssid?: string
  size: number
  isOn?: boolean
}
/** Shows the icon of a new device, in colour once it was added. */
export const DevicePicture = observer(function DevicePicture({ uiid, ssid, size, isOn }: Props) {
  const { descColor, highLightTextColor } = getThemeColor(useQXColorScheme())
  const template = uiid === undefined ? false : DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid)
  // A template without an icon falls through to the general one.
  if (template && template.icon) return <template.icon size={size} on={isOn} />
  const Icon = isHAPORNXWiFiSSID(ssid) ? Cctv : Plug
  // Drawn at four fifths of the size: 100 gives 80.
  return <Icon size={size * 0.8} color={isOn ? highLightTextColor : descColor} />
})
