/** The ways to add devices, by number. Those in groups, such as `IOT_PAIR.VOICE`, keep no log. */
export const PAIR_TYPE = {
  /** The phone broadcasts the home Wi-Fi, and the device picks it up. */
  ESP: 1,
  /** The phone joins the network that the device has opened. */
  AP: 2,
  /** Like `AP`, for a device whose QR code was scanned. */
  SOFT_AP: 3,
  /** Cameras of the app's own maker: by sound, by their typed-in number, or by a QR code that they read from the phone. */
  IOT_PAIR: { VOICE: 4, MANUAL: 5, QR_CODE: 17 },
  /** Infrared blasters. */
  YKINFRARED_PAIR: 6,
  BLUE_TOOTH: 7,
  /** `ESP` and `AP` at once. */
  FAST_MODE: 8,
  /** A partner's cameras: over the Wi-Fi, or by a QR code that they read from the phone. */
  P2P_PAIR: { WIFI: 9, QR_CODE: 10 },
  /** Devices that are added by their QR code alone: with a SIM card, or with Wi-Fi. */
  SCAN_QR_CODE: { GSM: 11, WIFI: 12 },
  /** Hubs that are already in the home's network. */
  MDNS: { ZIGBEE: 13 },
  /** `ESP` for several devices. */
  MUL_ESP: 14,
  /** `FAST_MODE`, begun at the list of all kinds of devices. */
  ALL_DEVICE: 15,
  /** `AP`, begun from the page of `FAST_MODE`. */
  FAST_TO_COMPATIBLE: 16,
  /** Searches for all devices nearby in every way. */
  FUSE_PAIR: 18,
  MATTER_PAIR: 20,
} as const

/** The name of a way to add devices, for the log; undefined for those in groups. */
export const getPairTypeName = (kind: number): string | undefined =>
  Object.entries(PAIR_TYPE).find(([, value]) => value === kind)?.[0]
