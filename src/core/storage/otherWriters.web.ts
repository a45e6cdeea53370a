import { withLock } from '../../native/locks'
import { readAnew } from './keyValue.web'

/** Does work on a stored entry while no other tab of the browser changes it. */
export const withoutOthers = <T>(key: string, work: () => Promise<T>): Promise<T> =>
  withLock(`stored ${key}`, () => {
    readAnew(key)
    return work()
  })
