// What the `error` of a result can say. One number means different things in different tables: compare with the table of
// what was called.

/** Errors of the app itself. */
export const ERROR_CODE_APP_MAP = {
  ERROR_CODE_APP_SUCCESS: 0,
  ERROR_CODE_APP_TIMEOUT: 4000,
  /** The phone is offline. */
  ERROR_CODE_APP_NOT_HAVE_NETWORK: 4001,
  /** A request failed on its way. */
  ERROR_CODE_APP_NET_WORK_FAIL: 5000,
  ERROR_CODE_APP_NEED_OPEN_BLE: 6000,
  ERROR_CODE_APP_NEED_BLE_PERMISSION: 6001,
  /** The initial value of an operation's result, until there is a real one. */
  ERROR_CODE_APP_DEFAULT_CODE: 7000,
  /** The cloud's 405 as an error of the app. Nothing in the app uses it. */
  ERROR_CODE_APP_ERRORCODE_405: 405,
} as const
/** Error of a change of tags that the cloud didn't answer in time. */
export const tagsUnanswered = -5

/** Errors of the cloud's first API version. */
export const ERROR_CODE_V1_MAP = { ERROR_CODE_V1_MAP_ACCESS_TOKEN_ERROR: 406 } as const

/** Errors of the cloud's second API version. */
export const ERROR_CODE_V2_MAP = {
  ERROR_CODE_V2_MAP_PARAMS_ERROR: 400,
  ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR: 401,
  ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE: 402,
  ERROR_CODE_V2_MAP_UNDEFINED_URL: 403,
  /** The account, device or share that was named doesn't exist. */
  ERROR_CODE_V2_MAP_UNDEFINED_DATA: 405,
  ERROR_CODE_V2_MAP_UNDEFINED_PERMISSION: 406,
  ERROR_CODE_V2_MAP_SERVER_ERROR: 500,
  ERROR_CODE_V2_MAP_SERVER_ERROR_2: 502,
  ERROR_CODE_V2_MAP_SERVER_ERROR_3: 503,
  // Sharing devices. A card is an invitation that is sent in a chat: it can be out of date, or the user's own.
  ERROR_CODE_V2_MAP_SHARE_ACCOUNT_DELETE: 30026,
  ERROR_CODE_V2_MAP_SHARE_CARD_OVER_DUE: 30028,
  ERROR_CODE_V2_MAP_SHARE_SELF_CARD: 30029,
  ERROR_CODE_V2_MAP_SHARE_DEVICE_ALREADY_HAVE: 30030,
  ERROR_CODE_V2_MAP_SHARE_DEVICE_ALREADY_DELETE: 30031,
  ERROR_CODE_V2_MAP_SHARE_SOME_DEVICE_ALREADY_HAVE: 30032,
  ERROR_CODE_V2_MAP_SHARE_ALL_DEVICE_ALREADY_HAVE: 30033,
  ERROR_CODE_V2_MAP_SHARE_USER_IN_DIFFERENT_REGION: 30034,
  ERROR_CODE_V2_MAP_SHARE_DEVICE_ACCEPT_OVER_QUANTITY: 30036,
  // Sharing a home
  ERROR_CODE_V2_MAP_SHARE_HOME_SAME_USER: 20004,
  ERROR_CODE_V2_MAP_SHARE_HOME_SHARE_TO_SELF: 20005,
  ERROR_CODE_V2_MAP_SHARE_HOME_MAX_COUNT: 20006,
  ERROR_CODE_V2_MAP_SHARE_HOME_ACCOUNT_DELETE: 20007,
  ERROR_CODE_V2_MAP_SHARE_HOME_ACCOUNT_NOT_EXIST: 20008,
  ERROR_CODE_V2_MAP_SHARE_HOME_HOME_NOT_EXIST: 20009,
  ERROR_CODE_V2_MAP_SHARE_HOME_NOT_MEMBER: 20010,
  ERROR_CODE_V2_MAP_SHARE_HOME_CARD_OVER_DUE: 20011,
  ERROR_CODE_V2_MAP_SHARE_HOME_USER_IN_DIFFERENT_REGION: 20012,
  ERROR_CODE_V2_MAP_SHARE_HOME_VERSION_TOO_LOW: 20013,
} as const

/** Errors which mean that a shared device or home is no longer shared with the user. */
export const SHARE_EXPIRED_MAP = {
  ERROR_CODE_SHARE_EXPIRED_403: 403,
  ERROR_CODE_SHARE_EXPIRED_405: 405,
  ERROR_CODE_SHARE_EXPIRED_406: 406,
  ERROR_CODE_SHARE_EXPIRED_408: 408,
} as const

/** Errors of commands to devices. A "transport" is a way to reach the device, such as the cloud or Bluetooth. */
export const ERROR_CODE_REQUEST_QUEUE = {
  /** The device's order of transports can't be read. */
  UNUSUAL_FIELDS: -1,
  /** The command's options contradict each other. */
  ERROR_CONFIG: -2,
  /** No transport reaches the device now. */
  NONE_QUEUE: -3,
  /** Every transport was tried. */
  SO_LUCKY: -4,
} as const

/** Errors of a sign-in by QR code. No page uses it. */
export const SCAN_LOGIN_ERROR_CODE = { LOGIN_FAILED: 10000, QR_CODE_DISABLE: 10020, QR_CODE_NTOFOUND: 10021 } as const
