/**
 * Every fixed name under which the app and its widget programs keep or exchange something. Some are prefixes to which the
 * user of the key appends an identifier. The texts never change: stored values live under them. Some names are only
 * reserved: no file uses them.
 */
export const StorageKeys = {
  // Account, region and sign-in
  CHECK_REGION: 'check_region',
  /** The cloud's region for each dialling code. */
  REGION_MAPPING: 'region_mapping',
  USER_LOGIN_ACCOUNT: 'user_login_account',
  USER_LOGIN_COUNTRY_CODE: 'user_login_country_code',
  LOGIN_ACCOUNT: 'login_account',
  ACCOUNT_GESTURE: 'user_account_gesture',
  NEED_TO_GO_GESTURE_SETTING: 'need_to_go_gesture_setting',
  USER_OPERATE_SMS_TIME: 'user_operate_sms_time',
  ERROR_EMAIL_DOMAIN_ARRAY: 'ERROR_EMAIL_DOMAIN_ARRAY',
  LAST_QUERY_ERROR_EMAIL_DOMAIN_ARRAY_TIME: 'LAST_QUERY_ERROR_EMAIL_DOMAIN_ARRAY_TIME',
  ERROR_DOMAIN_ARRAY: 'error_domain_array',
  RECORD_USER_COUNTRY_LANGUAGE: 'record_user_country_language_',
  SHARE_LIMIT_PHONENUMBER: 'shareLimitPhonenumber',
  APP_GET_IMEI: 'APP_IMEI',
  /** Tokens and passwords, which the log hides. */
  DATA_MASKING: 'data_masking',
  // Settings, language, appearance and logs
  SETTING_STORE: 'setting_store',
  LANGUAGE_SETTING: 'language_setting',
  LAST_SELECT_LANGUAGE: 'LAST_SELECT_LANGUAGE',
  UPDATE_TRANSLATE_TIME: 'update_translate_time',
  /** Whether the app is light, dark, or as the phone is. */
  COLOE_SCHEME_MODEL_LOCALKEY: 'ColorSchemeModeLocalKey',
  HIDDEN_VIBRATE: 'hidden_vibrate',
  USE_LOCAL_MODE: 'use_local_mode',
  LISTEN_APP_STATE_TIME: 'app_state_time',
  TIME_ZONE_LIST_CACHE: 'TIME_ZONE_LIST_CACHE',
  /** The device types that have phrases for voice assistants. */
  VOICE_CONFIGURATION_UIID_LIST: 'voice_configuration_uiid_list',
  SET_VOICE_CONFIGURATION_TIME: 'set_voice_configuration_time',
  /** The number of the current log file. */
  LOG_SYSTEM_NOTE: 'LOG_SYSTEM_NOTE',
  // Cloud content, notices and tracking
  WS_CONFIG: 'ws_config',
  /** The cloud's notice that the user has closed, so that it isn't shown again. */
  SERVER_NOTICE: 'server_notice',
  CMS_TOP_ID: 'cms_top_id',
  AD_INFO: 'ad_info',
  ACTIVITY_BANNER: 'activityBanner',
  /** The voice assistants for a device type, whose number follows. */
  THIRDPARTY_CORPUS_FLATFORM: 'thirdparty_corpus_flatform',
  SHOW_THIRD_PART_LIST: 'show_thrid_part_list',
  USER_MANUAL: 'user_manual',
  MESSAGE_CENTER_EVENT_TRACKING: 'message_center_event_tracking',
  /** What the statistics already have about the user's watch. */
  WATCH_USER_STATISTICS: 'watch_user_statistics',
  /** The log about adding devices. */
  PAIR_BURYING_POINT: 'pair_burying_point',
  // Device list, home page and guides
  DEVICE_DATA_LIST: 'device_data_list',
  INIT_PARAMS_DEVICE: 'init_params_device',
  DEVICE_UPGRADE: 'device_upgrade',
  ALL_DEVICE_UPGRADE: 'all_device_upgrade',
  CURRENT_POWER: 'current_power',
  GSM_INFO: 'gsm_info',
  /** Whether a device's page hides "All on" and "All off". The device's id follows. */
  HIDE_ALL_ON_OFF_SWITCH: 'hide_all_on_off_switch_',
  SHOW_HOMEPAGE_CARD: 'show_homepage_card',
  HOMEPAGE_CARD: 'homepage_card',
  HIDE_LEFTTOP_NEWICON: 'hideLeftTopIcon',
  /** Whether the statistics have the layout of the home tab already. */
  UPLOAD_LIST_ITEM_TYPE: 'UPLOAD_LIST_ITEM_TYPE_',
  SELECT_HOME_KEY: 'select_home_key',
  HOME_MORE_REDPOINT: 'home_more_redpoint',
  HOME_5_0_GUIDE: 'HOME_5_0_GUIDE',
  APP_5_0_GUIDE: 'APP_5_0_GUIDE',
  MDNS_LAN_CONTROL_PROMPT: 'mdns_lan_control_promrt',
  /** The cloud's record of a new device, whose id follows. */
  FDBASE_INFO: 'fdbase_info',
  update_select_index: 'update_select_index',
  /** Whether the user has seen the note about the Wi-Fi of a partner's light. */
  ALREADY_SHOW_LINK_WIFI_DIALOG: 'already_show_link_wifi_dialog',
  // Device families
  PHILIP_BRIDGE_ID: 'philip_bridge_id',
  EZVIZ_DEVICE: 'ezviz_device',
  MEARI_DEVICE: 'meari_device',
  MEARI_ALARM_LIST_DATA: 'MEARI_ALARM_LIST_DATA',
  MEARI_ADD_DEVICE_TOP_ALERT: 'meari_top_alert',
  /** The recordings that the phone has made of a camera. */
  IOT_CAMERA_APP_RECORD_LIST: 'IOT_CAMERA_APP_RECORD_LIST',
  /** The resolution of a camera's live picture. The camera's id follows. */
  IOT_CAMERA_SHARPNESS: 'iot_camera_sharpness_',
  CALL_RECORD: 'CALL_RECORD',
  /** The remote controls that this phone imitates. */
  REMOTE_2_4G_LIST: 'remote_2.4g_list',
  REMOTE_2_4G_LIST_UPLOAD: '2.4G_REMOTE_NUMBER_UPDATE',
  FIRST_STUDY_2_4G: 'first_study_2_4g',
  RGB_KEY: 'rgb_key',
  WT_KEY: 'wt_key',
  RGB_BOX_KEY: 'rgb_box_key',
  LIGHT_BELT_SENSIVITIVE: 'LIGHT_BELT_SENSIVITIVE_',
  /** The lamps of the light show. */
  RHYTHM_DEVICE: 'RHYTHM_DEVICE',
  /** The colour that was last picked for a Matter light. The light's id follows. */
  LOCAL_SAVE_XYZ: 'local_save_xyz_',
  UJM8_CHART_DATA: 'ujm8_chart_Data',
  /** Whether the app has asked about automatic updates of a switch; the next one is for another kind. */
  DYUYM6_AUTO_UPDATEDIALOG: 'dyuym6d_auto_updateDialog',
  D2D_AUTO_UPDATEDIALOG: 'd2d_auto_updateDialog',
  // Pairing
  REMEMBER_PASSWORD: 'rememberSsidAndPassWord',
  WIFI_INFO: 'WIFI_INFO',
  AP_PAIR_FDBASE_INFO: 'ap_pair_fdbase_info',
  /** Not stored: the message of a web page that begins to add a device. */
  ADD_DEVICE: 'add_device',
  /** Whether the introduction to adding devices was shown. */
  FUSE_PAIR_BOOT_PAGE_STATE: 'fuse_pair_boot_page_state',
  NETWORK_DUIDE: 'netWorkGuide',
  // Scenes, NFC and smart centre
  SCENE_LIST_NOTE: 'scene_note_list_1',
  /** Whether the tab "Scenes" shows all scenes in one list. */
  SHOW_NORMAL_SCENE_LIST: 'show_normal_scene_list',
  READ_NFC_RESULT: 'read_nfc_result',
  QX_NFC_SCENE: 'qxnfc_',
  QX_NFC: 'QXNFC',
  HIDDEN_LIVE_VIEWING_INTRO_SCREEN: 'hidden_live_viewing_intro_screen',
  HIDDEN_SIMULATED_PRESENCE_AT_HOME_INTRO_SCREEN: 'hidden_simulated_presence_at_home_in_tro_screen',
  HIDDEN_ENERGY_USAGE_INTRO_SCREEN: 'hidden_energy_usage_intro_screen',
  HIDDEN_ENERGY_USAGE_GROUP_ID: 'hidden_energy_usage_group_id',
  /** What the tab "Smart" has shown last, until it has loaded. */
  SMART_CENTER_CACHE_DATA_KEY: 'smart_center_cache_data_key',
  SMART_CENTER_RANDOM_SWITCH_CACHE_DATA_KEY: 'smart_center_random_switch_cache_data_key',
  // Companions: app group, watch and widgets
  ANDROID_APP_WIDGET_DATA: 'android_app_widget_data',
  /** Whether the statistics have the phone's widgets already. */
  IS_INIT_TRACKING: 'IS_INIT_TRACKING',
  /** The storage that the app shares with its widget, watch app and voice assistant on an iPhone. */
  IOS_APP_GROUP_BUNDLE_ID: 'group.tessaly.orvane',
  APP_GROUP_USER_AT_RT: 'app_group_user_at_rt',
  APP_GROUP_USER_TODAY_WIDGET_AT_RT: 'app_group_user_today_widget_at_rt',
  APP_GROUP_SCENE_SIRI_LIST: 'app_group_scene_siri_list',
  TODAY_WIDGET_AT_RT_KEYS: 'today_widget_at_rt_keys',
  TODAY_WIDGET_REQUEST_AT_TIME_KEYS: 'today_widget_request_at_time_keys',
  APPLE_WATCH_AT_RT_KEYS: 'apple_watch_at_rt_keys',
  APPLE_WATCH_REQUEST_AT_TIME_KEYS: 'apple_watch_request_at_time_keys',
  // Link actions and events
  OPEN_NATIVE: 'openOrvaneNativeView',
  OPEN_TODAY_WIDGET_PAGE: 'openTodayWidgetPage',
  OPEN_PAGE: 'openPage',
  /** Shakes the box that agrees to the privacy policy, if it isn't ticked. */
  NOT_SELECT_PRIVACY_SHAKE: 'not_select_privacy_shake',
  // Operation words
  SCENE_PARTY: 'party',
  SCENE_LEISURE: 'leisure',
  SCENE_SOFT: 'soft',
  SCENE_COLORFUL: 'colorful',
  SWITCH_ALL_OPEN: 'switch_all_open',
  SWITCH_ALL_CLOSE: 'switch_all_close',
  FAN_CLOSE: 'fan_close',
  FAN_OPEN: 'fan_open',
  LIGHT_CLOSE: 'light_close',
  LIGHT_OPEN: 'light_open',
  OPEN: 'open',
  CLOSE: 'close',
  LIGHT: 'light_percent',
  SWITCH: 'switch',
  FAN_SWITCH: 'fan_switch',
  FAN_SWITCH_OFF: 'fan_switch_off',
  LIGHT_SWITCH: 'light_switch',
  TIMER: 'timer',
  LOW: 'low',
  MIDDLE: 'middle',
  HIGH: 'high',
  SILENCE: 'silence',
  SEND_PAIR_CODE: 'send_pair_code',
  COLOR_TEMP: 'color_temp',
  WHITE_LIGHT: 'white_light',
  WARM_LIGHT: 'warm_light',
  MIDDLE_LIGHT: 'middle_light',
  NIGHT_LIGHT: 'night_light',
  GEAR: 'gear',
  WIND_GEAR: 'wind_gear',
  WIND_DIRECTION: 'wind_direction',
  LIGHT_EFFECT: 'light_effect',
  POSITIVE_WIND: 'positive_wind',
  NEGATIVE_WIND: 'negative_wind',
  NATURE_WIND: 'nature_wind',
  WIND_DEFLECTOR: 'windDeflector',
  AUXILIARY_LIGHT_LAMP: 'auxiliaryLightLamp',
  TIMER_FORWARD: 'timer_forward',
  TIMER_BACK: 'timer_back',
  DST_TO_STANDARD: 'dst_to_standard_time',
  STANDARD_TO_DST: 'standard_time_to_dst',
  START_TIME: 'start_time',
  END_TIME: 'end_time',
} as const
