import { deviceHotspot, HAP_WIFI } from '../../core/config/pairing'

/** Whether this is the Wi-Fi network that a device opens while it is added. */
export const isVelmoWiFiSSID = (ssid = ''): boolean => ssid.startsWith(deviceHotspot)
/** Whether this is the Wi-Fi network of a camera that is added. */
export const isHAPORNXWiFiSSID = (ssid = ''): boolean => ssid.startsWith(HAP_WIFI)
/** Whether this is the Wi-Fi network of any new device, also of a camera. */
export const isDeviceHotspot = (ssid?: string): boolean => isVelmoWiFiSSID(ssid) || isHAPORNXWiFiSSID(ssid)

/** The device id in the name of a device's own Wi-Fi network. */
export const getIdFromSSID = (ssid: string): string => ssid.slice(ssid.indexOf('-') + 1)
