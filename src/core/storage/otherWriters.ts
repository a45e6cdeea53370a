/** On a phone the app alone changes what it has stored. */
export const withoutOthers = <T>(_key: string, work: () => Promise<T>): Promise<T> => work()
