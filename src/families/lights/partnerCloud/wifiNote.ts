import { StorageKeys } from '../../../core/storage/StorageKeys'

/** Whether a user has read where the Wi-Fi of a partner's light is changed. */
export const getWifiNoteKey = (deviceid: string, apikey: string): string =>
  StorageKeys.ALREADY_SHOW_LINK_WIFI_DIALOG + deviceid + apikey
