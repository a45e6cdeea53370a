/** Template fields of devices with a single switch: all home-screen widgets with buttons can show them. */
export const oneSwitch = { isSingle: true, isSupportSingleAppWidget: true, isSupportRemoteAppWidget: true } as const
