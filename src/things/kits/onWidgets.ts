/** For whatever one press turns over: it may stand on every widget of the phone's home page that has buttons. */
export const oneSwitch = { isSingle: true, isSupportSingleAppWidget: true, isSupportRemoteAppWidget: true } as const
