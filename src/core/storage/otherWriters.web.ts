import { withLock } from '../../native/locks'
import { readAnew } from './keyValue.web'

/** The tabs of a browser share one storage: none of them changes this entry while another does. */
export const withoutOthers = <T>(key: string, work: () => Promise<T>): Promise<T> =>
  withLock(`stored ${key}`, () => {
    readAnew(key)
    return work()
  })
