import { withLock } from '../../native/locks'

/** The tabs of a browser share one storage: none of them changes this entry while another does. */
export const withoutOthers = <T>(name: string, work: () => Promise<T>): Promise<T> => withLock(`stored ${name}`, work)
