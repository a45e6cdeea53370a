/** The kinds of pairing. Nested ones keep no log. */
export const PAIR_TYPE = {
  ESP: 1,
  AP: 2,
  SOFT_AP: 3,
  IOT_PAIR: { VOICE: 4, MANUAL: 5, QR_CODE: 17 },
  YKINFRARED_PAIR: 6,
  BLUE_TOOTH: 7,
  FAST_MODE: 8,
  P2P_PAIR: { WIFI: 9, QR_CODE: 10 },
  SCAN_QR_CODE: { GSM: 11, WIFI: 12 },
  MDNS: { ZIGBEE: 13 },
  MUL_ESP: 14,
  ALL_DEVICE: 15,
  FAST_TO_COMPATIBLE: 16,
  FUSE_PAIR: 18,
  MATTER_PAIR: 20,
} as const

/** The name of a kind; nothing for a nested one. */
export const getPairTypeName = (kind: number): string | undefined =>
  Object.entries(PAIR_TYPE).find(([, value]) => value === kind)?.[0]
