import { storage } from './storage'

const key = 'READ_AT_START'

/** The names of what a start reads, a line each. */
export const startNames = {
  read: async (): Promise<string> => (await storage.getItem(key)) ?? '',
  save: (names: string): Promise<void> => storage.setItem(key, names),
}
