import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { DeviceTemplateRegistry } from '../../things/templates/DeviceTemplateRegistry'
import { isHAPORNXWiFiSSID } from '../../connectivity/pairing/wifiNames'
import { Cctv, Plug } from '../../ui/icons'
import type { Picture } from '../../ui/touch/QXImage'

/** What a device looks like that isn't in the home yet. */
export function getDevicePicture(uiid?: number, ssid?: string): Picture {
  const template = uiid === undefined ? false : DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid)
  return (template && template.icon) || (isHAPORNXWiFiSSID(ssid) ? Cctv : Plug)
}

interface Props {
  uiid?: number
  ssid?: string
  size: number
  isOn?: boolean
}
/** The same, which fills with colour once the device is in the home. */
export function DevicePicture({ uiid, ssid, size, isOn }: Props) {
  const { descColor, highLightTextColor } = getThemeColor(useQXColorScheme())
  const template = uiid === undefined ? false : DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid)
  if (template && template.icon) return <template.icon size={size} on={isOn} />
  const Icon = isHAPORNXWiFiSSID(ssid) ? Cctv : Plug
  return <Icon size={size * 0.8} color={isOn ? highLightTextColor : descColor} />
}
