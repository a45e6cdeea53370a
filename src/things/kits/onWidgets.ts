/** For devices that one press switches: all widgets with buttons can show them. */
export const oneSwitch = { isSingle: true, isSupportSingleAppWidget: true, isSupportRemoteAppWidget: true } as const
