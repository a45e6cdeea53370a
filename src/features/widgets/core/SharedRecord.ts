import { keyValue } from '../../../core/storage/keyValue'
import { withLock } from '../../../native/locks'

const parse = <T extends object>(text: string | null): T => {
  try {
    return (text ? JSON.parse(text) : null) ?? ({} as T)
  } catch {
    return {} as T // damaged text can't be read later either
  }
}

/**
 * A stored record that the app and its widget programs share. Each runs for days with a memory of its own, so each change
 * reads the record again and changes only its own part, one after the other.
 */
export class SharedRecord<T extends object> {
  constructor(readonly key: string) {}

  /** Reads the record. Fails if the storage does, as the record may not be empty then. */
  read = async (): Promise<T> => parse<T>(await keyValue.getItem(this.key))

  /** Lets `next` change the record as it is stored now. Returns the new record. */
  change = (next: (record: T) => void): Promise<T> =>
    withLock(this.key, async () => {
      const before = await keyValue.getItem(this.key)
      const record = parse<T>(before)
      next(record)
      const text = JSON.stringify(record)
      if (text !== (before ?? '{}')) await keyValue.setItem(this.key, text)
      return record
    })
}
