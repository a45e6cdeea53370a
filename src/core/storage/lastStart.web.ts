import type { AsyncStorage } from '@react-native-async-storage/async-storage'
import { request, takeOpened } from './databases.web'

const key = 'readAtStart'

/** A browser has a quicker place for the names than its database: all values come with the first answer of that. */
export const lastStart = {
  readNames: async (): Promise<string> => localStorage.getItem(key) ?? '',
  saveNames: async (_storage: AsyncStorage, names: string): Promise<void> => localStorage.setItem(key, names),
  async readAll(storage: AsyncStorage, names: string[]): Promise<Record<string, string | null>> {
    const database = await takeOpened('orvane')
    if (!database) return storage.getMany(names)
    try {
      const entries = database.transaction('entries').objectStore('entries')
      const read = async (name: string) =>
        [name, (await request<string | undefined>(entries.get(name))) ?? null] as const
      return Object.fromEntries(await Promise.all(names.map(read)))
    } finally {
      database.close()
    }
  },
}
