import { names } from './gaEvents'

export * from './gaEvents'

// Names of usage events for `StatisticsUtil`. Each event has an id, a key and a value.

/**
 * What the user does, in general. `FUSE_PAIR`: searching for all new devices; `DIRECTIONAL_PUSH`: notices that the cloud has
 * for this user; `UIID_26`: a thermostat of that type; `ZFEM8_…`: the statistics of an energy meter; `ORVANE_CAMERA`: live
 * pictures; `WX_MINI_PROGRAM`: the app's program inside WeChat.
 */
export const EVENT_ID = {
  ...names('ARTICLE_SHARE', 'BOTTOM_TAB', 'DEVICE_LIST_SWITCH_ITEM_TYPE', 'DEVICE_SHARE', 'DIRECTIONAL_PUSH'),
  ...names('ORVANE_CAMERA', 'FUSE_PAIR', 'HOME_SHARE', 'ZFEM8_ELECTRICITY_STATISTICS', 'RECOMMEND_SCENE', 'UIID_26'),
  ...names('VOICE_CALL', 'WATCH_USER', 'WIDGET', 'WX_MINI_PROGRAM'),
  /**
   * Adding a device, by the way: `ONE_KEY_PAIR` the quick one, `COMPATIBLE_PAIR` over the device's own Wi-Fi, `SONIC_PAIR` by
   * sound, `ESPECIALLY_PAIR` from the list of all kinds. `ANDROID_Q_UPPER_…`: on Android 10 and newer.
   */
  DEVICE_PAIR: {
    ...names('ANDROID_Q_UPPER_AP_PAIR', 'ANDROID_Q_UPPER_SCAN_CODE_PAIR', 'BLUE_TOOTH_PAIR', 'COMPATIBLE_PAIR'),
    ...names('ESPECIALLY_PAIR', 'FAST_TO_COMPATIBLE', 'ONE_KEY_PAIR', 'SCAN_CODE_PAIR', 'SONIC_PAIR'),
    MANUAL: names('IOT'),
  },
}

/** What is reported of an event, such as the screen that was opened or the code of an error. */
export const EVENT_KEY = {
  ...names('ARTICLE_SHARE', 'BOTTOM_TAB_CLICK', 'DEVICE_LIST_SWITCH_ITEM_TYPE', 'DEVICE_SHARE', 'DIRECTIONAL_PUSH'),
  ...names('FUSE_PAIR', 'HOME_SHARE', 'ZFEM8_ELECTRICITY_STATISTICS', 'VOICE_CALL', 'WATCH_USER', 'WEBRTC'),
  ...names('WX_MINI_PROGRAM'),
  DEVICE_PAIR: {
    ...names('SCREEN_NAME'),
    DEVICE_EVENT: {
      ...names('CONNECT_BLE_FAIL_API_LEVEL', 'CONNECT_BLE_FAIL_BRAND', 'FOUND_DEVICE', 'FOUND_DEVICE_TIME'),
      ...names('PAIR_ERROR_CODE', 'PAIR_ERROR_MESSAGE', 'PAIR_SUCCESS', 'SCAN_CODE_TYPE', 'WIFI_FREQUENCY_BAND'),
    },
    OPERATION: names('CANCEL_BY_USER', 'GO_SETTING_CONNECT_WIFI'),
  },
  RECOMMEND_SCENE: names(
    'RECOMMEND_SCENE_GO_HOME',
    'RECOMMEND_SCENE_LEAVE_HOME',
    'RECOMMEND_SCENE_OPEN_CURTAIN',
    'RECOMMEND_SCENE_OPEN_FAN',
    'RECOMMEND_SCENE_OPEN_LIGHT',
  ),
  UIID_26: names('ENTER_DETAIL_SCREEN'),
  WIDGET: { IOS_SIRI: names('ENTRANCE') },
}

/** The fixed values of these keys: which button was pressed, which screen was opened, and so on. */
export const EVENT_VALUE = {
  ARTICLE_SHARE: {
    ...names('ARTICLE_SHARE_COPY', 'ARTICLE_SHARE_ENTER', 'ARTICLE_SHARE_FACEBOOK', 'ARTICLE_SHARE_SESSION'),
    ...names('ARTICLE_SHARE_TIMELINE', 'ARTICLE_SHARE_TWITTER'),
  },
  BOTTOM_TAB_CLICK: names('ADD_DEVICES_SCREEN', 'HOME_PAGE_SCREEN', 'USER_CENTER_SCREEN'),
  DEVICE_LIST_SWITCH_ITEM_TYPE: names(
    'DEVICE_LIST_SWITCH_ITEM_TYPE_INIT',
    'DEVICE_LIST_SWITCH_ITEM_TYPE_SWITCH_COLMN_ITEM',
    'DEVICE_LIST_SWITCH_ITEM_TYPE_SWITCH_LIST_ITEM',
  ),
  DEVICE_SHARE: {
    ...names('DEVICE_SHARE_ACCEPT', 'DEVICE_SHARE_CANNEL', 'DEVICE_SHARE_ENTER', 'DEVICE_SHARE_ORVANE'),
    ...names('DEVICE_SHARE_FACEBOOK', 'DEVICE_SHARE_TWITTER', 'DEVICE_SHARE_WECHAT', 'DEVICE_SHARE_WHATSAPP'),
  },
  DIRECTIONAL_PUSH: names(
    'CLICK_DIRECTIONAL_PUSH_IN_DEVICELIST',
    'CLICK_DIRECTIONAL_PUSH_IN_DEVICE_SHARE',
    'CLICK_DIRECTIONAL_PUSH_IN_SCENELIST',
    'SHOW_DIRECTIONAL_PUSH_IN_DEVICELIST',
    'SHOW_DIRECTIONAL_PUSH_IN_DEVICE_SHARE',
    'SHOW_DIRECTIONAL_PUSH_IN_SCENELIST',
  ),
  FUSE_PAIR: names('CLICK_HOME_FUSE_PAIR'),
  HOME_SHARE: names(
    'CLICK_SHARE_HOME_MAXIMUM_NUMBER_DIALOG_FEEDBACK',
    'CLICK_WECHAT_SHARE_HOME',
    'SHOW_SHARE_HOME_MAXIMUM_NUMBER_DIALOG',
  ),
  ZFEM8_ELECTRICITY_STATISTICS: names(
    'EXPORT_ELECTRICITY_EXCEL',
    'SHOW_TYPE_DAILY',
    'SHOW_TYPE_MONTH',
    'SHOW_TYPE_YEAR',
  ),
  RECOMMEND_SCENE: names('RECOMMEND_SCENE_CLICK'),
  UIID_26: names('ENTER_DETAIL_SCREEN'),
  VOICE_CALL: names('VOICE_CALL_CONNECT_SUCCESS_TIMES', 'VOICE_CALL_RECORD_CLICK_TIMES'),
  WATCH_USER: names('WATCH_USER_ISPAIRED', 'WATCH_USER_ISWATCHINSTALLED', 'WATCH_USER_isREMOVED'),
  WEBRTC: names('CANCEL_BY_USER', 'SEND_OFFER'),
  WX_MINI_PROGRAM: names('CLICK_WX_MINI_PROGRAM'),
  DEVICE_PAIR: {
    DEVICE_EVENT: {
      FOUND_DEVICE: names('AP', 'BLE', 'ESP', 'IOT_MANUAL', 'IOT_VOICE', 'OLD_AP', 'SOFT_AP'),
      PAIR_SUCCESS: names('BLE', 'ESP', 'IOT_MANUAL', 'IOT_VOICE', 'OLD_AP', 'SOFT_AP'),
      SCAN_CODE_TYPE: names('GSM', 'IOT_CAMERA', 'WIFI'),
    },
    OPERATION: {
      CANCEL_BY_USER: {
        ...names('AP', 'BLE', 'EXIT_WITHOUT_DEVICE', 'FAST_TO_COMPATIBLE', 'IOT_MANUAL', 'IOT_VOICE'),
        ...names('OLD_AP', 'SCAN_CODE', 'SEARCHING', 'SOFT_AP'),
      },
      GO_SETTING_CONNECT_WIFI: names('GoSettingAfterScan', 'GoSettingWithoutScan'),
    },
    SCREEN_NAME: {
      BLUE_TOOTH_PAIR: names('BlueToothPairIntroduceScreen', 'BlueToothPairingScreen', 'ScanBlueToothDeviceScreen'),
      COMPATIBLE_PAIR: names('ApPairIntroduceModeScreen', 'ApPairingScreen'),
      ESPECIALLY_PAIR: names('AllDeviceListScreen'),
      FAST_TO_COMPATIBLE: names('ApPairingScreen'),
      MANUAL_PAIR: { IOT: names('IotManualInputScreen') },
      ONE_KEY_PAIR: names('FastModeSelectScreen', 'FastPairingScreen', 'MulEspPairingScreen'),
      SCAN_CODE_PAIR: names('ApPairingScreen', 'ScanQrCodeScreen'),
      SONIC_PAIR: names('IotVoicePairIntroduceScreen', 'VoicePairingScreen'),
    },
  },
}

/** Names of facts about the user. No page uses it. */
export const USER_INFO = names('USER_FAMILY_NUMBER', 'USER_HIDE_OFFLINEDEVICE', 'USER_VIEW_TYPE')
