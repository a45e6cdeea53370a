/** Changes a stored value while no other tab of the browser does. On a phone there are none, so this just does the work. */
export const withoutOthers = <T>(_key: string, work: () => Promise<T>): Promise<T> => work()
