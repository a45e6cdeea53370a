import { StorageKeys } from '../../../core/storage/StorageKeys'

/** The storage key that says whether the user has seen the note about the Wi-Fi of a partner's light. */
export const getWifiNoteKey = (deviceid: string, apikey: string): string =>
  StorageKeys.ALREADY_SHOW_LINK_WIFI_DIALOG + deviceid + apikey
