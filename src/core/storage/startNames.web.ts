const key = 'readAtStart'

/** A browser has a quicker place for them than its database: all values come with the first answer of that. */
export const startNames = {
  read: async (): Promise<string> => localStorage.getItem(key) ?? '',
  save: async (names: string): Promise<void> => localStorage.setItem(key, names),
}
