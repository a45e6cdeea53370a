/** Just does the work: on a phone no other program changes what the app has stored. */
export const withoutOthers = <T>(_key: string, work: () => Promise<T>): Promise<T> => work()
