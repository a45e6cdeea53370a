import type { AsyncStorage } from '@react-native-async-storage/async-storage'

const key = 'READ_AT_START'

/** The names of what a start reads, a line each, and all of it together. */
export const lastStart = {
  readNames: async (storage: AsyncStorage): Promise<string> => (await storage.getItem(key)) ?? '',
  saveNames: (storage: AsyncStorage, names: string): Promise<void> => storage.setItem(key, names),
  readAll: (storage: AsyncStorage, names: string[]): Promise<Record<string, string | null>> => storage.getMany(names),
}
