import { deviceHotspot, HAP_WIFI } from '../../core/config/pairing'

/** The network that a device opens while it waits to be added. */
export const isVelmoWiFiSSID = (ssid = ''): boolean => ssid.startsWith(deviceHotspot)
/** The network of a camera. */
export const isHAPORNXWiFiSSID = (ssid = ''): boolean => ssid.startsWith(HAP_WIFI)
export const isDeviceHotspot = (ssid?: string): boolean => isVelmoWiFiSSID(ssid) || isHAPORNXWiFiSSID(ssid)

export const getIdFromSSID = (ssid: string): string => ssid.slice(ssid.indexOf('-') + 1)
