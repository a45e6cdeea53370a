/** Paths of the first API version. A key tells the caller's purpose; several purposes share a path. Most are unused. */
export const V1ApiPaths = {
  CHECK_REGION: '/api/user/region',
  FACEBOOK_LOGIN_SUFFIX: '/api/user/facebookLogin',
  REFRESH_ACCESS_TOKEN: '/api/user/refresh',
  LOGIN_SUFFIX: '/api/user/login',
  REGISTER_SUFFIX: '/api/user/register',
  RESET_PASSWORD_SUFFIX: '/api/user/password/reset',
  PASS_WORD_SUFFIX: '/api/user/password',
  MODIFY_NICKNAME_SUFFIX: '/api/user/nickname',
  LOGOUT_ACCOUNT_SUFFIX: '/api/user/remove',
  HOME_KIT_TEMPCODE: '/api/user/tempCode',
  FB_BASE_INFO: '/api/user/fdbaseinfo',
  CHANGE_ACCEPT_EMAIL_AD: '/api/user/changeAcceptEmailAd',
  YAO_KAN_YUN_USER: '/api/user/yaoKanYunUser',
  REFRESH_PARTNER_ACCESS_TOKEN: '/api/user/partner_refresh_token',
  CHANNEL_NAME_SUFFIX: '/api/user/tags',
  MDNS_SWITCH_SUFFIX: '/api/user/tags',
  DISABLE_TIMER_SUFFIX: '/api/user/tags',
  GSM_DEVICE_CARD_NUMBER_SUFFIX: '/api/user/tags',
  ADD_DELETE_UPDATE_QUERY_RFBRIDGE_SUFFIX: '/api/user/tags',
  TAGS_SUFFIX: '/api/user/tags',
  DEVICE_LIST_DATE: '/api/user/device',
  DEVICE_ADD: '/api/user/device/add',
  ADD_BY_QR_CODE: '/api/user/device/addByQrcode',
  ADD_NEST_DEVICE_SUFFIX: '/api/user/device/addNest',
  ADD_GSM_DEVICE_SUFFIX: '/api/user/device/addGsm',
  ADD_THIRD_PARTNER: '/api/user/device/addPartnerDevice',
  EZVIZ_UNBIND_SUFFIX: '/api/user/device/unlinkPartnerDevice',
  DEVICE_NOTIFY_SETTINGS_SUFFIX: '/api/user/device/settings',
  DOOR_UPLOAD_STATUS: '/api/user/device/update', // where devices without a lasting connection report
  QUERY_DEVICE_OPERATE_HISTORY_SUFFIX: '/api/user/deviceHistory',
  DELETE_DEVICE_HISTORY: '/api/user/cleanDeviceHistory',
  QUERY_RFBRIDGE_ALARM_HISTORY_SUFFIX: '/api/user/alarmHistory',
  ADD_DEVICE_TO_GROUP_SUFFIX: '/api/group/addDevice',
  ADD_DELETE_UPDATE_QUERY_GROUP_SUFFIX: '/api/group/status',
  ADD_SCENE_SUFFIX_NEW: '/api/smartscene/add',
  UPDATE_SCENE_SUFFIX_NEW: '/api/smartscene/edit',
  DELETE_SCENE_SUFFIX_NEW: '/api/smartscene/remove',
  QUERY_SCENE_SUFFIX_NEW: '/api/smartscene/list',
  QUERY_SCENE_HISTORY_SUFFIX_NEW: '/api/smartscene/history',
  VERIFICATION_CODE_SUFFIX: '/api/sms',
  QUERY_WRONG_EMAIL: '/api/sms/queryWrongEmail',
  SERVER_NOTICE_SUFFIX: '/api/server/notice',
  DEVICE_INFO_REPORT: '/api/device/report',
  GET_TIME_ZONE_LIST: '/api/time-zone',
  ALEXA_AUTH_SUFFIX: '/api/avs/origins',
  BINDING_PPCS_DEVICE: '/api/p2p/bindingPPCSDevice',
  SUBSCRIBE_WX_MESSAGE: '/api/mp/oneTimeSubscribe',
  QUERY_WX_SUBSCRIBE: '/api/mp/subscribe',
  WX_SHARE_SUFFIX: '/api/mp/recordShare',
  INFRARED_CODE_LIB: '/api/infrared',
  WS: '/api/ws',
  QUERY_ADS_SUFFIX: '/otaother/ads',
  QUERY_SMART_SCENE_SUFFIX: '/otaother/sceneHistory',
  DEVICE_OTA_QUERY_SUFFIX: '/otaother/app',
  QUERY_CAMERA_ALARM_LIST_SUFFIX: '/otaother/alarmList',
  QUERY_APP_UPGRADE_INFO_SUFFIX: '/otaother/appVersionInfo',
  LOG_UPLOAD_SUFFIX: '/otaother/log/upload',
  FEEDBACK_SUFFIX: '/otaother/log/upload',
  EXTERNAL_OTA_FIRM: '/otaother/externalFirm',
  DISPATCH_SUFFIX: '/dispatch/app',
  ALEXA_GET_UNIVERSAL_URL: '/alexa/universal-link',
  CHECK_ALEXA_SKILL_STATUS: '/alexa/user-skills',
  ALEXA_UPLOAD_CODE: '/alexa/enablement-skill',
} as const

/** Keys whose path follows from their name: that of SMS_LOGIN is "/v2/sms-login". */
const named = [
  // Account
  'LOGIN',
  'SMS_LOGIN',
  'ANONYMOUS_LOGIN',
  'GET_SMS',
  'REGISTER',
  'RESET_PASSWORD',
  'MODIFY_PASSWORD',
  'UPDATE_ACCOUNT',
  'DELETE_ACCOUNT',
  'REFRESH_USER_TOKEN',
  'GET_CLIENT_AT', // tokens for the user's widgets and watch
  'LOGOUT',
  'PUBLIC_INVALID_EMAIL_DOMAIN',
  'USER_VERIFY', // checks a verification code
  'USER_PROFILE',
  'USER_CLIENT_SETTING', // which new features the user has switched on
  'QRCODE_STATUS', // says that the user has scanned another app's code for signing in …
  'QRCODE_AUTHORIZATION', // … and whether the user lets that app sign in
  'FORUM_SSO_SIG', // the address of the forum, with the user signed in
  'FORUM_LOGIN',
  'SUBSCRIBE_MSG', // messages through WeChat
  'EVENT_TRACKING',
  // Region, settings, notices
  'CHECK_REGION',
  'DISPATCH_SUFFIX', // the server for the lasting connection
  'CLIENT_SETTING', // the address of the configuration file
  'SEARCH_CITYINFO',
  'DIRECTIONAL_PUSH', // notices for this user, such as offers
  'ACTIVITIES', // an advertising campaign …
  'THIRDPARTY_ACTIVITY', // … and what the user has done for it
  'COMMON_STATISTICS',
  'EXTRA_PUSH', // the address of this phone at the push service
  'GET_ZENDESKID_ZENDESKPUSHID', // who the user is at the support desk
  'UPLOAD_SLOT', // where a file may be uploaded
  // Devices and groups
  'THING', // single devices and groups …
  'THING_PAGE', // … and all those of a home, in pages
  'UPDATE_DEVICE_INFO', // changes a device's name and room
  'BATCH_DELETE_DEVICE',
  'DEVICE_TAGS',
  'DEVICE_BATCH_TAGS',
  'DEVICE_SETTINGS',
  'UPDATE_DEVICE_STATUS', // commands for a device …
  'CHANGE_STATE', // … and for a group
  'GROUP_ADD',
  'GROUP_DELETE',
  'DEVICE_GROUP_UPDATE',
  'USER_MANUAL',
  'SUPPORT_UIIDS', // the device types that a wall panel can control
  'DEVICE_RELATION', // the devices and groups that a wall panel shows
  'SET_MIRAVO_EXTENAL_DEVICE', // the sensor from which a wall panel takes its temperature
  'GET_DEVICE_SUPPORT_ICONTYPE', // the icons that the user may choose for a device type
  'GET_USER_DEVICE_BY_LABEL', // devices with a label, such as cameras that save recordings in the cloud
  'DEVICE_OTA_QUERY',
  'PLUGIN_LIST', // plug-ins for device types that the app doesn't know
  // Homes and rooms
  'HOME_PAGE', // whether to offer the forum
  'FAMILY',
  'FAMILY_SWITCH',
  'FAMILY_LEAVE',
  'FAMILY_SHARE',
  'FAMILY_SHARE_CARD', // an invitation for a chat …
  'FAMILY_SHARE_ACCEPT', // … and its acceptance
  'FAMILY_MEMBER',
  'ROOM',
  'ROOM_SORT',
  'ROOM_THINGS',
  // Scenes and timers
  'SMART_SCENE_LIST_V2', // scenes by kind
  'SMART_SCENE_V2_MY_SCNE', // all scenes
  'SMART_SCENE_V2', // adds, changes or deletes a scene
  'SMART_SCENE_V2_SORTS',
  'SMART_SCENE_V2_EXCUTE',
  'SMART_SCENE_V2_GET_HISTORY', // the runs of one scene …
  'SMART_SCENE_V2_GET_HISTORY_NEW', // … and of all scenes
  'SCENE_EXTRA_SETTTING', // the scenes that the watch shows
  'GET_SMARTSCENE_OBJECTID', // an id for an NFC tag that starts a scene
  'SMART_SCENES_V2_INTERNAL_GENERIC_QUERY_SCENES', // finds scenes by some of their fields
  'SMART_SCENES_V2', // changes several scenes
  'SMART_SCENE_V2_DEVICE_FEATURE', // scenes that the cloud keeps for one hub, camera or panel
  'SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE',
  'SMART_SCENE_V2_DEVICE_FEATURE_HISTORY',
  'PANEL_SCENE', // scenes behind a large panel's thermostats
  'DEVICE_TIMER',
  'DEVICE_TIMER_ENABLE',
  // Sharing
  'SHARE_DEVICE',
  'BATCH_SHARE_DEVICE',
  'CREATE_SHARE_CARD', // an invitation for a chat …
  'ACCEPT_SHARE', // … and its acceptance
  'UPDATE_SHARE',
  'MODIFIED_COMMON', // the user's note about a receiver
  'BATCH_DELETE_SHARE',
  'LIST_SHARE',
  // Messages and history
  'MESSAGE_LIST',
  'MESSAGE_VIEW',
  'MESSAGE_CLEAN',
  'GET_DEVICE_HISTORY',
  'SENSOR_HISTORY',
  'ALARM_LIST',
  'DEVICE_ALARM_HISTORY',
  'OPERATE_HISTORY',
  'MIRAVOPRO_V2_DEVICE_HISTORY', // the security log of a large wall panel
  // Statistics and smart centre
  'GET_DEVICE_TEMP_HUM_HISTORY',
  'DEVICE_USAGE', // a device's measurements, for charts
  'DEVICE_CONSUMPTION_GROUP',
  'DEVICE_CONSUMPTION_QUERY',
  'DEVICE_CONSUMPTION_QUERY_DEVICES',
  'SMART_CENTER', // the tab "Smart"
  'SMART_CENTER_PRESENCE_SIMULATION', // rules that switch devices while nobody is at home
  'RHYTHM_CONSOLE', // light shows to music
  'RHYTHM_SETTING',
  'RHYTHM_GROUP',
  // Cameras
  'CAMERA_SIGNALLING', // how to connect to a camera
  'IOT_IPC_VIDEO_HISTORY', // a camera's recordings …
  'IOT_IPC_VIDEO_MARK', // … and how many there are each day
  'IOT_IPC_VIDEO_FILE',
  'IOT_IPC_VIDEO_FILE_DELETE',
  // Partner platforms
  'GET_THIRDPARTY_OAUTH_URL', // the page on which the user allows the link
  'GET_THIRDPARTY_OAUTH_URL_NEW', // the same for some partners, as the others here with "_NEW"
  'THIRDPARTY_LINK_STATUS',
  'THIRDPARTY_TH_LINK_STATUS', // which accounts are linked
  'THIRDPARTY_LINK',
  'THIRDPARTY_LINK_NEW',
  'THIRDPARTY_UNLINK',
  'THIRDPARTY_UNLINK_NEW',
  'THIRDPARTY_DEVICES',
  'THIRDPARTY_DEVICES_NEW',
  'GET_THIRDPARTY_DEVICES_STATUS',
  'QUERY_THURDPARTY_DEVICES_STATUS', // the same for some partners
  'THIRDPARTY_USER_INFO',
  'THIRDPARTY_GRANT_AUTH', // a code with which another app may use the account
  'THIRDPARTY_ADD_DEVICES',
  'BLE_REMOTE', // adds a device that only listens to Bluetooth
  'UPDATE_PARTNER_ACCOUNT',
  'PARTNER_ACCOUNT_INFO',
  // Pairing
  'DEVICE_FB_INFO', // the factory record of a new device
  'DEVICE_ADD',
  'ADD_THIRD_PARTNER', // adds a device of another maker
  'ADD_SCANNED_DEVICE',
  'QR_CODE_PAIR_KEY', // a key for the code that a new device reads from the phone …
  'QR_CODE_PAIR_POLLING', // … and the devices that have read it
  'ADD_BY_LOGIN_THROUGH_QRCODE', // adds a hub by the code on its screen
  'ADD_MIRAVOPRO', // adds a large wall panel
  'VERIFY_MIRAVOPRO',
  'DEVICE_DISPATCH_SUFFIX', // where new devices ask for their server
  'INFRARED_RC', // the remotes of an infrared blaster
  'MATTER_NODE_ID',
  'MATTER_APP_CERTS', // the certificates with which the app controls Matter devices
  'MATTER_DEVICE_CERTS',
  'MATTER_DEVICE',
  'MATTER_SUB_DEVICE',
  'MATTER_REACHABLE_HUBS',
  'MATTER_REACHABLE_DEVICES',
  'MATTER_DEVICE_ID',
] as const

/** Keys whose path doesn't follow from their name. */
const fixed = {
  DEVICE: '/v2/device',
  FAMILY_RESOURCE_CHECK: '/v2/family/resource-check',
  // The path of SHARE_DEVICE, too: device plug-ins use one path for all requests about shares.
  DELETE_SHARE: '/v2/share-device',
  // Files of the voice assistants, on `CMS_JSON`
  THIRDPARTY_CORPUS_PLATFORM: '/corpus/${*}.json',
  THIRDPARTY_CORPUS_DETAIL: '/corpus/${uiid}/${platform}/${language}.json',
  THIRDPARTY_SUPPORT_LIST: '/partners/${*}.json',
} as const

export type V2Path = (typeof named)[number] | keyof typeof fixed

/** Paths of the second API version, on the `v2` host unless a request says otherwise. */
export const V2ApiPaths = {
  ...Object.fromEntries(named.map((key) => [key, `/v2/${key.toLowerCase().replaceAll('_', '-')}`])),
  ...fixed,
} as Readonly<Record<V2Path, string>>
