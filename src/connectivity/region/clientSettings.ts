/** A device type; `minAppVersion`: older versions of the app ignore it. */
export type TypeEntry = number | { value: number; minAppVersion: string }

/** Types that can be switched at random times and with several others at once. */
const switchable = [
  1, 5, 6, 14, 15, 32, 36, 77, 78, 138, 160, 181, 182, 190, 191, 1256, 1009, 7004, 7005, 2, 3, 4, 7, 8, 9, 161, 162,
  210, 211, 212, 2256, 3256, 4256, 59, 44, 103, 22, 136, 57, 173, 104, 3258, 135, 1257, 1258,
]
const sockets = [2, 3, 4]
const switches = [7, 8, 9, 126, 139, 140, 141, 161, 162, 163, 165, 210, 211, 212, 2256, 3256, 4256, 7011, 7012, 7013]
/** Types whose channels can be shown as devices of their own only since this version of the app. */
const splitSince: Record<number, string> = { 139: '5.3.0', 140: '5.3.0', 141: '5.3.0' }

/** The built-in lists of device types, used until those of the cloud are loaded. */
export const clientSettings: Record<'smartCenter' | 'multiChannelSplit', Record<string, TypeEntry[]>> = {
  smartCenter: {
    /** For "Look like you're home", which switches devices at random. */
    randomSwitchExectorSupportedUiidList: switchable,
    deviceOperationModuleSupportUiidList: [...switchable, 34, 151, 30000],
    deviceTempAndHumiDataUiidList: [15, 181, 1770, 7001, 7014],
  },
  multiChannelSplit: {
    /** Types whose channels can be shown as devices of their own. */
    supportSplitlist: [...sockets, ...switches].map((value) => {
      const minAppVersion = splitSince[value]
      return minAppVersion ? { value, minAppVersion } : value
    }),
    /** Types whose channels can have pictures of their own. */
    supportShowAs: [...sockets, ...switches],
    /** Sockets. */
    jackList: sockets,
    switchList: switches,
  },
}
